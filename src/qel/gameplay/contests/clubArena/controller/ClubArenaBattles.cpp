#include "foundation/Json.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/WaitingHandler.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/clubArena/controller/ClubArenaSystem.h"
#include "qel/gameplay/contests/clubArena/service/ClubArenaService.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/play/betting/BattleGuessActivity.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/gameplay/shared/battle/BattleReplay.h"
#include "qel/gameplay/shared/battle/BattleReport.h"

void ClubArenaSystem::sendChallenge(const std::string& themeId, int64_t rivalRank, const std::string& rivalId,
                                    const Value& team, Done onAccepted) {
  if (!mayBeginBattle(*this)) return;
  _isQuickResult = false;
  _curThemeId = themeId;
  waitingBattlePush();
  Value params = Value::map({{"arenaType", themeId}, {"rivalRank", rivalRank}, {"rivalId", rivalId}});
  if (team) params.set("team", team);
  _clubArenaService->requestBattle(params, true, whenAnswered(onAccepted, [this] { removeBattleTimeSche(); }));
}

void ClubArenaSystem::requestBattle(const std::string& themeId, int64_t rivalRank, const std::string& rivalId,
                                    const Value& team, Done callback) {
  sendChallenge(themeId, rivalRank, rivalId, team, [this, callback](const Value& data) {
    waitingBattlePush();
    callback(data);
  });
}

void ClubArenaSystem::requestQuickEnterBattle(const std::string& themeId, int64_t rivalRank, const std::string& rivalId,
                                              const Value& team, Done callback) {
  sendChallenge(themeId, rivalRank, rivalId, team, [this, callback](const Value& data) {
    _isQuickResult = true;
    callback(data);
  });
}

void ClubArenaSystem::waitingBattlePush() {
  constexpr int kWaitLimit = 10;
  removeBattleTimeSche();
  _clubArenaService->getWaitingHandler()->handleWaitingEvent(WaitingEvent::kWaitNotify);
  const auto tick = [this](ScheduledTask*, double) {
    if (_waitedSeconds++ != kWaitLimit) return;
    removeBattleTimeSche();
    ui::toast(*this, "12810");
    requestGetMainInfo({});
  };
  _waitTimer = LuaScheduler::getInstance()->schedule(whileAlive(tick), 1, true);
}

void ClubArenaSystem::removeBattleTimeSche() {
  if (!_waitTimer) return;
  std::exchange(_waitTimer, {})->stop();
  _waitedSeconds = 0;
  _clubArenaService->getWaitingHandler()->handleWaitingEvent(WaitingEvent::kNotify);
}

void ClubArenaSystem::onBattlePushed(const Value& push) {
  removeBattleTimeSche();
  const Value& battle = push["battleData"];
  if (_curThemeId.empty() || !battle) return;
  const Value report = Value(push["battleReport"]).set("reward", push["reward"]);
  if (_isQuickResult)
    onBattleFinished(battle["winners"][0] == battle["playersInfo"]["challenger"], ClubArenaBattleEnterType::kQuickPk,
                     _curThemeId, report);
  else
    enterBattle(_curThemeId, battle, ClubArenaBattleEnterType::kNormal, report);
}

void ClubArenaSystem::requestGetArenaBattleData(const std::string& themeId, const std::string& reportId) {
  if (!mayBeginBattle(*this)) return;
  const auto replay = [=, this](const Value& data) {
    enterBattle(themeId, parseJson(data["battleData"].text()), ClubArenaBattleEnterType::kReport, data["battleReport"]);
  };
  _clubArenaService->requestGetArenaBattleData(Value::map({{"reportId", reportId}}), true, whenAnswered(replay));
}

bool ClubArenaSystem::enterBattle(const std::string& themeId, const Value& battleData, ClubArenaBattleEnterType from,
                                  const Value& report) {
  const Value& theme = ConfigReader::getRecordById("ClubArenaTheme", themeId);
  const BattlePlace place{.kind = SettingBattleTypes::kClubArena,
                          .battleConfigId = theme["StageBattleConfig"].asText(),
                          .background = theme["Background"].asText(),
                          .adjust = [](BattleSceneData& scene) {
                            scene.music = "Mus_Arena_Battle";
                            scene.skipButton.waitTips = "Arean_Text117";
                          }};
  const bool isBet = from == ClubArenaBattleEnterType::kBattleGuess;
  return BattleReplay::start(*this, {.courses = Value::list({battleData}),
                                     .place = place,
                                     .mainPlayerId = isBet ? battleData["playersInfo"]["challenger"].asText() : "",
                                     .onCourseEnd = whileAlive([=, this](BattleReplay& replay) {
                                       onBattleFinished(replay.hasWon(), from, themeId, report);
                                     })});
}

void ClubArenaSystem::onBattleFinished(bool hasWon, ClubArenaBattleEnterType from, const std::string& themeId,
                                       const Value& report) {
  if (from == ClubArenaBattleEnterType::kBattleGuess) {
    dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, BattleGuessActivity::getWayBack(*_activitySystem)));
    return;
  }
  Value result = Value::map({{"isWin", hasWon}, {"from", from}, {"themeId", themeId}});
  for (const char* key : {"attackerInfo", "defenderInfo", "attackerRankRaise", "attackerRankResult",
                          "defenderRankResult", "isFirstRank", "reward"})
    result.set(key, report[key]);
  dispatch(PopupEvent("ClubArenaResultView", result, {}, BattleReport::kMaskOpacity));
}
