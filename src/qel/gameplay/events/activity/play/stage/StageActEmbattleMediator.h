#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

class ActivitySystem;
class StageActivitySystem;

// The screen on which the player picks the team for an event's stage, and conditions that make the battle harder for
// more score. Takes {`activityId`, `pointId`, `diffId`, `condition`, `extraPassData`}. Tests tick
// "side.extra.<condition's id>".
class StageActEmbattleMediator : public EmbattleMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void save(SaveReason reason, Callback<void()> done) override;
  void fight() override;

 private:
  void showTeam();
  void addCondition(size_t index, const Node* model);
  void showScore();

  Inject<ActivitySystem> _activitySystem{this};
  Inject<StageActivitySystem> _stageSystem{this};
  Value _info;
};
