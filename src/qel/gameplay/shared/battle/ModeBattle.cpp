#include "qel/gameplay/shared/battle/ModeBattle.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/setting/controller/SettingSystem.h"
#include "vosk/Injector.h"

SettingModel& ModeBattle::getSettings() const {
  return *_mode->getInjector()->getInstance<SettingSystem>()->getSettingModel();
}

void ModeBattle::onChangeSpeedLevel(BattleMainMediator&, const std::string& level) {
  if (_mode) getSettings().setBattleSetting(_place.kind, level, {});
}

void ModeBattle::onAMStateChanged(BattleMainMediator&, bool isAuto) {
  if (_mode) getSettings().setBattleSetting(_place.kind, {}, isAuto);
}

void ModeBattle::goBack() const {
  if (_mode) _mode->dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, _place.wayBack));
}

Ref<BattleSceneData> ModeBattle::makeScene() {
  const Value& config = ConfigReader::getRecordById("BattleConfig", _place.battleConfigId);
  auto scene = make<BattleSceneData>();
  scene->delegate = Ref<BattleDelegate>(this);
  scene->background = _place.background;
  scene->roleBarMode = getSettings().getBattleLifeIndex();
  scene->enemyEnergyVisible = config["IsEnemyBar"].asInt() == 1;
  scene->setupButtons(config, _mode->getInjector()->getInstance<SystemKeeper>()->isUnlock("Speed_Battle").isUnlocked);
  scene->setSpeed(getSettings().getBattleSetting(_place.kind).speed);
  return scene;
}

void ModeBattle::showScene(const Ref<BattleSceneData>& scene) const {
  if (_mode) _mode->dispatch(SceneEvent(EVT_SWITCH_SCENE, "battleScene", {}, scene->toValue()));
}
