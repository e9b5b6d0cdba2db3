#pragma once

#include "qel/base/scene/BaseSceneMediator.h"

struct BattleSceneData;

// The scene of every battle: loads what the fight needs, then shows the mode's battle screen.
class BattleSceneMediator : public BaseSceneMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void onLastViewDismissed(const Value& data) override;
};
