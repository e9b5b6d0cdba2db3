#pragma once

#include "qel/assets/rows/Seats.h"
#include "qel/gameplay/clubs/club/view/ClubPageMediator.h"

class ButtonWidget;
class LuaTableView;

// Those who ask to join, to be accepted or refused; the club's audit rule, and its recruit line.
class ClubAuditMediator : public ClubPageMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void refreshView() override;

 private:
  void reloadTable(bool keepsOffset);
  void fillRow(Node* row, int place);
  void requestNextPage();
  void onPageCome(int rowsBefore);
  void showRule();
  void restartCooldown();
  void showCooldown();
  int64_t getCooldownLeft() const;

  void onClickAccept(const std::string& rid);
  void onClickRefuseAll();
  void onClickRecruit();
  void onClickSettings();

  ButtonWidget* _recruitButton = nullptr;
  LuaTableView* _table = nullptr;
  Seats _seats;
  int _timer = 0;
  // Stays set when a page fails: no further one is asked for until the screen is entered again.
  bool _isPaging = false;
};
