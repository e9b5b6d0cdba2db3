#pragma once

#include "qel/assets/rows/Seats.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/rules/club/ClubWarRules.h"

class ClubWarSystem;
struct ClubWarFight;
class LuaTableView;

// Shows the seats of a fort and its last fights. Opens with the answer to `requestViewFortInfo`. Tests find the first
// seat as "main.seats.1".
class ClubWarFortMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void show(const Value& info);
  void showSeat(Node* seat, const Value& defender);
  void fillFight(Node* row, const ClubWarFight& fight);
  void showMark();
  void onFortChanged(const Event& event);
  // Returns true if `refusal` is 0. Otherwise tells the player what the code means.
  bool isAllowed(int refusal);

  Inject<ClubWarSystem> _system{this};
  std::string _fortId;
  Value _fights;
  LuaTableView* _table = nullptr;
  Seats _seats{ClubWarRules::kSeats};
  size_t _shownDefenders = 0;
};
