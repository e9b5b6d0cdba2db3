#include "qel/gameplay/stage/controller/StageSystem.h"

#include <algorithm>

#include "foundation/Format.h"
#include "foundation/Random.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/battle/view/guide/StageGuide.h"
#include "qel/battle/view/loading/LoadingTask.h"
#include "qel/gameplay/develop/controller/DevelopSystem.h"
#include "qel/gameplay/setting/controller/SettingSystem.h"
#include "qel/gameplay/stage/controller/StageBattle.h"
#include "qel/gameplay/stage/service/StageService.h"
#include "qel/rules/HeroTeam.h"
#include "vosk/GameContext.h"

namespace {

constexpr auto kKind = SettingBattleTypes::kNormalStage;

}  // namespace

void StageSystem::userInject() {
  Actor::userInject();
  _systemKeeper->registerCondition("STAGE",
                                   whileAlive([this](const Value& pointId) { return isPassed(pointId.asText()); }));
}

// {point: 1} for each one that was won.
void StageSystem::syncDiff(std::string_view part, const Value& data) {
  if (part != "player.stages") return;
  for (const auto& [point, isPassed] : data.entries())
    if (isPassed.isOn()) _passedPoints.insert(point);
}

bool StageSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  if (gotoView)
    gotoView(data);
  else
    dispatch(ViewEvent(EVT_PUSH_VIEW, "stageView", {}, data));
  return true;
}

SettingModel& StageSystem::getSettings() const { return *_settingSystem->getSettingModel(); }

void StageSystem::showLevelup() { _developSystem->popupPlayerLevelup(); }

void StageSystem::keepBattleSetting(std::optional<std::string> speed, std::optional<bool> isAuto) {
  getSettings().setBattleSetting(kKind, std::move(speed), isAuto);
}

std::vector<Value> StageSystem::getPoints() const {
  std::vector<Value> points;
  for (const auto& [id, point] : ConfigReader::getDataTable("StagePoint").entries())
    if (!point["StageArmy"].empty()) points.push_back(point);
  std::sort(points.begin(), points.end(),
            [](const Value& a, const Value& b) { return a["Id"].text() < b["Id"].text(); });
  return points;
}

void StageSystem::requestEnter(const Value& params, const std::vector<std::string>& loadingList, bool blockUI,
                               Callback<void()> entered) {
  _service->requestEnter(
      params, blockUI, onSuccess([this, pointId = params["pointId"].asText(), loadingList, entered](const Value& data) {
        startBattle(pointId, data["battleData"],
                    {.isAuto = getSettings().getBattleSetting(kKind).isAuto, .loadingList = loadingList});
        entered();
      }));
}

void StageSystem::requestEnter(const std::string& pointId) {
  requestEnter(Value::map({{"mapId", pointId.substr(0, 3)}, {"pointId", pointId}}), {}, true);
}

void StageSystem::requestFinish(const std::string& pointId, const Value& summary, Callback<void(const Value&)> done) {
  _service->requestFinish(
      Value::map({{"pointId", pointId}, {"result", summary["result"]}, {"summary", summary}}), false,
      [done](const Response& answer) { done(answer.isSuccess() ? answer.data["rewards"] : Value::list()); });
}

void StageSystem::startBattle(const std::string& pointId, const Value& battleData, const Start& start) {
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "battleScene", {}, makeBattle(pointId, battleData, start)->toValue()));
}

Ref<BattleSceneData> StageSystem::makeBattle(const std::string& pointId, const Value& battleData, const Start& start) {
  auto session = make<StageBattleSession>(pointId, battleData["playerData"],
                                          static_cast<uint64_t>(battleData["logicSeed"].asInt()),
                                          static_cast<uint64_t>(battleData["dataSeed"].asInt()));
  session->buildAll();
  const Value& point = session->getStageConfig();
  const Value& config = ConfigReader::getRecordById("BattleConfig", point["StageBattleConfig"].text());

  auto battle = make<BattleSceneData>();
  battle->session = session;
  battle->delegate = make<StageBattle>(this, pointId, session, start.isSettled);
  battle->background = point["Background"].asText();
  battle->roleBarMode = getSettings().getBattleLifeIndex();
  battle->enemyEnergyVisible = config["IsEnemyBar"].asInt() == 1;
  battle->changeModeByTurnbasedTimedout = true;
  battle->loadingList = LoadingTask::getRealBattleLoadingList(start.loadingList, "HeroSoul_LoadingShow",
                                                              start.isSettled && _systemKeeper->isUnlock("Hero_Soul"));
  battle->soulLoadingType = "6v0";
  battle->setupButtons(config, static_cast<bool>(_systemKeeper->isUnlock("Speed_Battle")));

  auto unlock = getInjector()->getInstance<SystemKeeper>()->isUnlock("Auto_Battle");
  battle->isAuto = start.isAuto && unlock;
  battle->autoButton = {.enabled = true, .locked = !unlock, .tips = unlock.tip};
  battle->pauseButton = {.enabled = true};
  battle->setSpeed(start.speed.empty() ? getSettings().getBattleSetting(kKind).speed : start.speed);
  // New players are led through their first battles, and play them themselves.
  if (start.isSettled && !isPassed(pointId) && StageGuide::attach(*battle, pointId)) battle->isAuto = false;
  return battle;
}

Value StageSystem::makeSampleTeam() {
  Value player = makePlayerBattleData("you", "You", {{"H001", 4}, {"H003", 5}, {"H006", 1}, {"H007", 0}, {"H008", 0}});
  Value souls = Value::list();
  for (const auto& [place, hero, soul] :
       {std::tuple{1, "H006", "Soul_H006_1"}, {4, "H001", "Soul_H001_2"}, {5, "H003", "Soul_H003_1"}})
    souls.add(
        Value::map({{"pos", place}, {"hero", StringFormat("Model_{}", hero)}, {"souls", Value::map({{soul, 1}})}}));
  Value profile = player["prof"];
  profile.set("soulInfos", souls);
  player.set("prof", profile);
  return Value::map({{"playerData", player}, {"logicSeed", 1}, {"dataSeed", 1}});
}

void StageSystem::startSampleBattle(const std::string& pointId, const Start& start) {
  startBattle(pointId, makeSampleTeam(), start);
}
