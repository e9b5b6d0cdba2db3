#pragma once

#include <map>

#include "qel/assets/widgets/LuaTableView.h"
#include "qel/gameplay/contests/tournament/view/pages/ZyvPageMediator.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

class ZyvFightFinishCell;

// The player's record and a row for each of their rounds, with its replay and its box.
class ZyvFightMyMatchMediator : public ZyvPageMediator {
 public:
  void setupView(const Value& data) override;
  // While this is set, the list is loaded anew when the player comes back.
  void setEnterStrongView(bool hasEntered) { _enterStrongView = hasEntered; }
  void onRefreshCombat() override;

 private:
  static constexpr size_t kRowsInSight = 3;

  void showVerdict();
  void showRecord();
  void showStatus();
  std::string describeStatus() const;
  std::string getStartTime() const;
  void fillRow(Node* row, int index);
  void reloadFromTop() { reload(false); }
  void reloadInPlace() { reload(true); }
  void reload(bool keepsOffset);
  void onBoxOpened(const Event& event);
  void onClickEmbattle();
  void onClickOneKey();

  Inject<DevelopSystem> _developSystem{this};
  LuaTableView* _list = nullptr;
  std::map<Node*, ZyvFightFinishCell*> _cells;
  bool _mayEmbattle = false, _enterStrongView = false;
};
