#pragma once

#include "qel/battle/view/BattleSceneMediator.h"
#include "qel/utils/loading/LoadingMediator.h"

class LadderController;
class LadderMatchSystem;

// The scene of a ladder match from its last pick on: it loads all picked heroes, opens the team-up screen, and later
// holds the battle.
class LadderBattleSceneMediator : public BattleSceneMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  BattleResources collectResData(const BattleSceneData& battle) const override;

 private:
  Inject<LadderController> _ladderController{this};
};

// The loading screen of a ladder match: both players with their picks, over the loading bar.
class LadderLoadingMediator : public LoadingMediator {
 public:
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;

 private:
  Inject<LadderController> _ladderController{this};
  Inject<LadderMatchSystem> _ladderMatchSystem{this};
};
