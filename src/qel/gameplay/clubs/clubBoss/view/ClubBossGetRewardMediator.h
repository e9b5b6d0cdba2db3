#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/clubs/clubBoss/controller/ClubBossSystem.h"

class LuaTableView;

// Lists all rewards that the player can take along the chain of bosses. One button takes them all.
class ClubBossGetRewardMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();
  void leaveWithTheWeek(const Event& reset);
  void fillRow(Node* row, const ClubBossRewardEntry& entry);
  void onClickTakeAll();

  Inject<ClubBossSystem> _system{this};
  Inject<DevelopSystem> _developSystem{this};
  std::vector<ClubBossRewardEntry> _entries;
  LuaTableView* _table = nullptr;
};
