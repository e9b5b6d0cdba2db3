#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;
class LuaTableView;
class RankSystem;
class SchoolRankRewardRecord;

// The popup with the goals of one of the school ranking's leaderboards, each with the first five players who reached
// it. Takes {`tabIndex`, `rankType`}.
class SchoolRankRewardMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void fillGoal(Node* row, int index);
  void showFinishers(Node* place, const SchoolRankRewardRecord& goal);
  void onCollected(const Event& event);

  Inject<DevelopSystem> _developSystem{this};
  Inject<RankSystem> _rankSystem{this};
  LuaTableView* _table = nullptr;
  int _rankType = 0;
};
