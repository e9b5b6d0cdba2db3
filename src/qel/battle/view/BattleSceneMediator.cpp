#include "qel/battle/view/BattleSceneMediator.h"

#include "qel/base/view/ViewEvents.h"
#include "qel/battle/view/BattleSceneData.h"

void BattleSceneMediator::enterWithData(const Value& data) {
  BaseViewMediator::enterWithData(data);
  BattleSceneData* battle = BattleSceneData::of(data);
  if (!battle) return dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene")), void();
  pushView(makeView(battle->mainView), data);
}

void BattleSceneMediator::onLastViewDismissed(const Value&) { dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene")); }
