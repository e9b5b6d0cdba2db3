/*
 * Keeps the player's state in the equip stages and runs their battles. `synchronize` merges server
 * data into the state, and the questions about points and days are answered from it by
 * `EquipStageRules` and the config tables. Requests go through the service; team answers are
 * stored before callbacks and events go out, so listeners see the new state. A battle is entered
 * through `BattleRoad`, which gets a plan with the session, the scene and the calls for finishing,
 * leaving and showing the result.
 */
#include "qel/gameplay/challenges/equipStage/controller/EquipStageSystem.h"

#include <cmath>

#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/session/challenge/ScaledBattleSessions.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/gameplay/campaign/eventPoint/controller/EventPointsSystem.h"
#include "qel/gameplay/challenges/equipStage/EquipStageEvents.h"
#include "qel/gameplay/challenges/equipStage/service/EquipStageService.h"
#include "qel/gameplay/heroes/hero/team/TeamEvents.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "qel/gameplay/shared/battle/BattleReplay.h"
#include "qel/gameplay/shared/battle/BattleRoad.h"
#include "qel/gameplay/shared/battle/ModeBattle.h"
#include "qel/gameplay/shared/entries/ChallengeHub.h"
#include "qel/rules/ResetUtils.h"

namespace {

const Value& getEquipReset() {
  return ConfigReader::getDataByNameIdAndKey("Reset", ResetId::kEquipStage, "ResetSystem");
}
const Value& getEquipPoint(std::string_view pointId) {
  return ConfigReader::requireRecordById("StageEquipPoint", pointId);
}

// The way back carries the stage as `tabType`, so that the main view can reopen on the tab from
// which the player left.
BattlePlace makeEquipPlace(const Value& point, const Value& stageId) {
  return {SettingBattleTypes::kEquipStage, point["StageBattleConfig"].asText(), point["Background"].asText(),
          ChallengeHub::getWayBack("EquipStageMainView", Value::map({{"tabType", stageId}}))};
}

}  // namespace

// Makes one team for each stage in the config. `syncTeam` fills these and adds none, so a stage
// missing from the table never gets a team.
void EquipStageSystem::userInject() {
  for (const auto& [id, stage] : ConfigReader::getDataTable("StageEquip").entries())
    _teams[id] = make<Team>(_developSystem->getPlayer());
  ChallengeHub::link(*this, "EquipStageMainView");
}

// The data may hold just what has changed. A missing number falls back to the present one, and an
// absent stage, point or team is left alone.
void EquipStageSystem::synchronize(const Value& data) {
  const Value& times = data["freeChallengeTimes"];
  if (times["value"]) _challengeTime = times["value"].asInt();
  _challengeUpdateTime = times["updateTime"].asInt(_challengeUpdateTime);
  _boughtTimes = data["bought"].asInt(_boughtTimes);
  _cachedCombat = data["combat"].asInt(_cachedCombat);
  _openTime = data["openTime"].asInt(_openTime);
  // Merges point by point: an update with one point of a stage replaces that point's state and
  // keeps the stage's other points.
  for (const auto& [stageId, points] : data["eqStageMap"].entries())
    for (const auto& [pointId, state] : points.entries()) _eqStageMap.edit(stageId).set(pointId, state);
  for (const auto& [stageId, team] : data["teams"].entries()) syncTeam(stageId, team);
}

void EquipStageSystem::syncTeam(const std::string& stageId, const Value& team) {
  if (team && _teams.contains(stageId)) _teams[stageId]->sync(team);
}

int64_t EquipStageSystem::getMaxChallengeTimes() const { return getEquipReset()["setValue"].asInt(); }

int64_t EquipStageSystem::getMostBuys() const {
  const std::string vipLevel = std::to_string(_developSystem->getPlayer()->getVipLevel());
  return ConfigReader::getDataByNameIdAndKey("Vip", vipLevel, "StageEquipTimes").asInt();
}

// Without a next refresh time the countdown is 0, as `now` is then subtracted from itself.
int64_t EquipStageSystem::getResetCountdown() const {
  const int64_t now = GameServerAgent::remoteTimestamp();
  return ResetUtils::getNextRefreshTime(now, getEquipReset()).value_or(now) - now;
}

bool EquipStageSystem::hasRedPointByTimes() const {
  return hasChallengeTimes() && _customData->getGameGlanceByTag(GameGlanceType::kEquipStage);
}

bool EquipStageSystem::isStageOpen(std::string_view stageId) const {
  return EquipStageRules::isStageOpen(stageId, GameServerAgent::remoteTimestamp());
}

const Value& EquipStageSystem::getShowPointIdList(std::string_view stageId) const {
  return ConfigReader::getDataByNameIdAndKey("StageEquip", stageId, "Stage");
}

bool EquipStageSystem::isPassPoint(std::string_view stageId, std::string_view pointId) const {
  return EquipStageRules::isPassPoint(_eqStageMap, stageId, pointId);
}

bool EquipStageSystem::isPassPointByDifficulty(int64_t difficulty) const {
  return EquipStageRules::isDifficultyPassed(_eqStageMap, difficulty);
}

bool EquipStageSystem::isPointClose(std::string_view stageId, std::string_view pointId) const {
  return EquipStageRules::isPointClose(_eqStageMap, _developSystem->getPlayer()->getLevel(), stageId, pointId);
}

// Reaching the level exactly is enough: a point with `UnlockLevel` 30 is open to level 30.
bool EquipStageSystem::isPointLevelReached(std::string_view pointId) const {
  return getEquipPoint(pointId)["UnlockLevel"].asInt() <= _developSystem->getPlayer()->getLevel();
}

int64_t EquipStageSystem::getPointDifficulty(std::string_view pointId) const {
  return getEquipPoint(pointId)["Difficulty"].asInt();
}

// Scales the player's cached combat by the ratio for the point, taken from the first bracket that
// covers today. The result is rounded up: 1001 with a ratio of 0.5 gives 501. If no bracket covers
// the day, the result is 0.
int64_t EquipStageSystem::getRecommendCombatShow(std::string_view pointId) const {
  const int64_t day = EquipStageRules::getDayNumber(_openTime, GameServerAgent::remoteTimestamp());
  for (const Value& bracket : ConfigReader::getConfigValue("StageEquip_CombatPower").items()) {
    const Value& days = bracket["days"];
    // Both ends count, and the days between them needn't be listed: [1, 3] covers day 2.
    if (days[0].asInt() <= day && day <= days[days.size() - 1].asInt())
      return std::llround(std::ceil(static_cast<double>(_cachedCombat) * EquipStageRules::getRatio(bracket, pointId)));
  }
  return 0;
}

// The caller's callback runs before the event, so it is done by the time other listeners hear of
// the change.
void EquipStageSystem::requestBuyChallengeTimes(Callback<void()> callback) {
  _equipStageService->requestBuyChallengeTimes({}, true, onSuccess([this, callback] {
                                                 callback();
                                                 dispatch(Event(EVT_EQUIPSTAGE_TIMES_CHANGE));
                                               }));
}

void EquipStageSystem::requestStageAutoTeamUp(const std::string& stageId, Callback<void()> callback) {
  const auto onFilled = [=, this](const Value& data) {
    // The server picks the heroes, so its team is stored before the callback and the event make
    // views read it.
    syncTeam(stageId, data["team"]);
    callback();
    dispatch(Event(EVT_EMBATTLE_SUCC));
  };
  _equipStageService->requestStageAutoTeamUp(Value::map({{"secId", stageId}}), true, onSuccess(onFilled));
}

void EquipStageSystem::requestStageTeamUp(const std::string& stageId, const Value& team, Callback<void()> callback,
                                          bool isAutoSave) {
  const auto onSaved = [=, this](const Value& data) {
    // The team is taken from the answer and not from the request, so what the server has accepted
    // is what counts. An answer without a team leaves the old one in place.
    syncTeam(stageId, data["team"]);
    ui::toast(*this, isAutoSave ? "Team_TEXT_12" : "Team_Saved");
    callback();
    dispatch(Event(EVT_EMBATTLE_SUCC));
  };
  _equipStageService->requestStageTeamUp(Value::map({{"secId", stageId}, {"team", team}}), true, onSuccess(onSaved));
}

// `BattleRoad` gets two steps: one sends the request, the other turns the answer into a plan.
// `params` must hold `pointId` and `stageSect`, which the plan needs for its scene and way back.
void EquipStageSystem::requestEnterEquipStage(const Value& params) {
  BattleRoad::enter(
      *this,
      [=, this](ResponseCallback answered) { _equipStageService->requestEnterEquipStage(params, true, answered); },
      [=, this](const Value& answer) {
        _eventPoints->syncComboArt(answer["battleData"]["comboArt"]);
        // Keeps the recommended combat in step with the value that the server used for this
        // battle.
        _cachedCombat = answer["battleCombat"].asInt(_cachedCombat);
        return planBattle(answer, params["pointId"], params["stageSect"]);
      });
}

BattlePlan EquipStageSystem::planBattle(const Value& answer, const Value& pointId, const Value& stageId) {
  Value battle = answer["battleData"];
  battle.set("pointId", pointId).set("day", answer["differDay"]).set("combat", answer["battleCombat"]);
  const Value params = Value::map({{"pointId", pointId}});
  // Whether the battle can be skipped is settled on entry, so a first win doesn't count for the
  // battle that brings it.
  BattlePlan plan{.session = make<EquipBattleSession>(battle),
                  .place = makeEquipPlace(getEquipPoint(pointId.text()), stageId),
                  .canSkip = isPassPoint(stageId.text(), pointId.text())};
  plan.requestFinish = [=, this](const Value& summary, ResponseCallback answered) {
    _equipStageService->requestFinishEquipStage(Value(params).set("resultData", summary), true, answered);
  };
  plan.requestExit = [=, this](ResponseCallback answered) {
    _equipStageService->requestExitEquipStage(params, true, answered);
  };
  // Both result views get the point and the tab. Rewards are added only after a win, since the
  // view for a defeat has none to show.
  plan.showResult = [=, this](BattleRoad& road, const Value& finished) {
    Value data = Value(params).set("tabType", stageId);
    if (road.hasWon()) data.set("rewards", finished["rewards"]);
    dispatch(PopupEvent(road.hasWon() ? "EquipStageBattleWinView" : "EquipStageBattleLoseView", data, {}, 200));
  };
  return plan;
}

// Replays a finished battle. The report is tied to a stage and not to a point, so the stage's
// first listed point lends its battle config and background.
bool EquipStageSystem::enterBattleWithReport(const std::string& stageId, const Value& battleData) {
  BattlePlace place = makeEquipPlace(getEquipPoint(getShowPointIdList(stageId)[0].text()), stageId);
  // A replay's course is fixed, so the auto button is visible but locked, while skip and pause can
  // be used.
  place.adjust = [](BattleSceneData& scene) {
    scene.autoButton = {.inVisible = true, .locked = true};
    scene.skipButton = scene.pauseButton = {.enabled = true};
    scene.loadingList.clear();
  };
  return BattleReplay::start(*this, {.courses = Value::list({battleData}), .place = place});
}

// Returns false for a locked mode, and then `gotoView` isn't passed on. True means that the hub
// was asked to open the view.
bool EquipStageSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  if (!ChallengeHub::checkUnlocked(*this, "StageEquip_System")) return false;
  ChallengeHub::open(*this, "EquipStageMainView", data, gotoView);
  return true;
}

void EquipStageSystem::describeEntry(std::string_view, EntryState& state) {
  state.hasRedPoint = false;  // the status below says how many tries are left
  state.status = Strings::get("Challenge_TimesLeft", {{"left", getLeftTimes()}});
}

// Changes no number itself. It makes views read the tries again, which `synchronize` stores.
void EquipStageSystem::doReset(std::string_view, const Value&, const Value&) {
  dispatch(Event(EVT_EQUIPSTAGE_TIMES_CHANGE));
}
