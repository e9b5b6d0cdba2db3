// `TowerSystem`'s fights: from the begin request to the way back.

#include "qel/base/systems/SystemKeeper.h"
#include "qel/battle/session/TowerBattleSession.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "qel/gameplay/challenges/tower/service/TowerService.h"
#include "qel/gameplay/shared/battle/BattleResultMediator.h"
#include "qel/gameplay/shared/battle/BattleRoad.h"
#include "qel/gameplay/shared/entries/ChallengeHub.h"
#include "story/StoryDirector.h"
#include "vosk/Injector.h"

namespace {

Value getWayToTower() { return ChallengeHub::getWayBack("TowerMainView"); }

void adjustTowerScene(BattleSceneData& scene, const SystemKeeper& unlocks) {
  scene.autoButton.locked = !unlocks.isUnlock("Auto_Battle");
  scene.autoButton.inVisible = !unlocks.canShow("Auto_Battle");
  scene.pauseButton = {.enabled = true};
  scene.changeModeByTurnbasedTimedout = false;
  scene.loadingList.clear();
}

}  // namespace

void TowerSystem::requestBeginFight(const std::string& floor, int difficulty, const Value& team) {
  const Value params = Value::map({{"floor", floor}, {"difficulty", difficulty}, {"team", team}});
  BattleRoad::enter(
      *this, [=, this](ResponseCallback answered) { _towerService->requestBeginFight(params, true, answered); },
      [=, this](const Value& data) { return planBattle(data, floor, difficulty); });
}

BattlePlan TowerSystem::planBattle(Value data, const std::string& floor, int difficulty) {
  const auto session = TowerBattleSession::fromBattleData(data.set("stageId", _towerModel.getCurStageId()));
  const Value config = ConfigReader::getRecordById("TowerChallenge", floor);
  const auto requestEndFight = [=, this](const Value& summary, ResponseCallback answered) {
    const Value params = Value::map(
        {{"floor", floor}, {"difficulty", difficulty}, {"resultData", summary}, {"inputs", session->dumpInputs()}});
    _towerService->requestEndFight(params, true, answered);
  };
  return {
      .session = session,
      .place = {SettingBattleTypes::kTower, getCurStage()->getConfig()["StageBattleConfig"].asText(),
                config["Background"].asText(), getWayToTower(),
                [this](BattleSceneData& scene) { adjustTowerScene(scene, *_systemKeeper); }},
      .requestFinish = requestEndFight,
      .showResult = [=, this](BattleRoad& road, const Value& answer) { showResult(road, answer, config, difficulty); },
      .onRefused =
          [this](BattleRoad&, const Response& answer) {
            // The reset comes first, so that the player returns to the new day and is told of it.
            if (answer.resCode == TowerRules::kWasReset) doReset();
            gotoTowerView();
          },
      .onLeft = bind(&TowerSystem::gotoTowerView),
      .explainsComboEffects = false,
      .asksBeforeLeaving = false,
      .showsResultAtOnce = true};
}

void TowerSystem::showResult(BattleRoad& road, const Value& answer, const Value& floor, int difficulty) {
  if (answer["rivalInfo"]) _towerModel.updataEnemyData(answer["rivalInfo"], difficulty);
  BattleReport report = BattleReport::of(road);
  report.onClose = bind(&TowerSystem::gotoTowerView);
  const Value data = toPopupData(std::move(report)).set("data", answer).set("difficulty", difficulty);
  if (!answer["pass"].isOn()) return showLoseView(data);
  const Value& stories = floor["StoryLink"]["win"];
  if (stories.empty()) return showWinView(data);
  getInjector()->getInstance<story::StoryDirector>()->getStoryAgent().trigger(
      stories, whileAlive([this, data](auto&&...) { showWinView(data); }));
}

void TowerSystem::showWinView(const Value& data) const {
  dispatch(PopupEvent("TowerWinView", data, {}, BattleReport::kMaskOpacity));
}

void TowerSystem::showLoseView(const Value& data) const {
  dispatch(PopupEvent("TowerLoseView", data, {}, BattleReport::kMaskOpacity));
}

// If the new day can't be loaded, the player goes to the home screen.
void TowerSystem::gotoTowerView() {
  const auto go = [this](const Value& data) { dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, data)); };
  if (_hasUpdateData) return go(getWayToTower());
  requestTowerInfo([go] { go(getWayToTower().set("showHasResetTips", true)); }, [go] { go({}); });
}
