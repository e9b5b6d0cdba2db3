#include "qel/battle/view/BattleDelegate.h"

#include "qel/base/view/ViewEvents.h"
#include "qel/battle/view/BattleMainMediator.h"

void BattleDelegate::onLeavingBattle(BattleMainMediator& sender) {
  sender.dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene"));
}
