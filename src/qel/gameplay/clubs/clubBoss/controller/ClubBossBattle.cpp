#include "foundation/JuxLogger.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/session/ClubBossBattleSession.h"
#include "qel/gameplay/campaign/eventPoint/controller/EventPointsSystem.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/service/ClubService.h"
#include "qel/gameplay/clubs/clubBoss/ClubBossEvents.h"
#include "qel/gameplay/clubs/clubBoss/controller/ClubBossSystem.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/gameplay/shared/battle/BattleRoad.h"
#include "vosk/Injector.h"

namespace {

Value getWayToBossView() { return Value::map({{"isBackEntrance", true}, {"viewName", "ClubBossView"}}); }

}  // namespace

void ClubBossSystem::requestBeginFight(const std::string& pointId, Done onStarted, Done onKilled) {
  if (!mayBeginBattle(*this)) return;
  const auto onAnswer = [=, this](const Response& answer) {
    if (answer.resCode == GS_ClubBossKilled) onKilled();
    if (answer.resCode == GS_CLUBBOSS_TEAM_ERROR) dispatch(Event(EVT_CLUBBOSS_OPEN_BATTLETEAM_SUCC));
    if (!answer.isSuccess()) return;
    onStarted();
    enterBattle(pointId, answer);
  };
  _service->requestBeginFight(Value::map({{"pointId", pointId}}), true, whileAlive(onAnswer));
}

void ClubBossSystem::enterBattle(const std::string& pointId, const Response& response) {
  if (const Value& comboArt = response.data["comboArt"])
    getInjector()->getInstance<EventPointsSystem>()->syncComboArt(comboArt);
  const Value& point = ConfigReader::getRecordById("ClubStagePoint", pointId);
  const auto setButtons = [this](BattleSceneData& scene) {
    scene.autoButton.locked = !_systemKeeper->isUnlock("Auto_Battle");
    scene.autoButton.inVisible = !_systemKeeper->canShow("Auto_Battle");
    scene.pauseButton = {.enabled = true};
  };
  const Done goBack = [this, pointId] { requireSwitchToClubBossView(pointId); };
  BattleRoad::start(
      *this, {.session = make<ClubBossBattleSession>(pointId, response.data),
              .place = {SettingBattleTypes::kClubBoss, point["StageBattleConfig"].asText(),
                        point["Background"].asText(), getWayToBossView(), setButtons},
              .requestFinish =
                  [this, pointId](const Value& summary, ResponseCallback answered) {
                    requestEndFight(Value::map({{"resultData", summary}, {"pointId", pointId}}), answered);
                  },
              .showResult = [this, pointId](BattleRoad&, const Value& data) { showFightEnd(pointId, data); },
              .onRefused = [this, goBack](BattleRoad&, const Response&) { alertThen("ClubBoss_NotCounted", goBack); },
              .onLeft = goBack,
              .leaveQuestion = "ClubBoss_AskLeave",
              .showsResultAtOnce = true});
}

void ClubBossSystem::requestEndFight(const Value& params, ResponseCallback answered) {
  JuxLogger::debug("clubBoss", "club_boss_end_fight {}", params["resultData"]["statist"]["players"]);
  _service->requestEndFight(params, true, std::move(answered));
}

void ClubBossSystem::showFightEnd(const std::string& pointId, const Value& data) {
  const Done goBack = [this, pointId] { requireSwitchToClubBossView(pointId); };
  if (data["killedByOther"].isOn()) return alertThen("Club_Boss_UI57", goBack);
  if (data["battleExpired"] == 0) return alertThen("Club_Boss_UI70", goBack);
  if (data["battleExpired"]) return alertThen("Club_Boss_UI71", [this] { goHome(); });
  dispatch(
      ViewEvent(EVT_SHOW_POPUP, "ClubBossBattleWinView", {}, Value::map({{"serverData", data}, {"pointId", pointId}})));
  dispatch(Event(EVT_CLUB_PUSHREDPOINT_SUCC));
}

void ClubBossSystem::alertThen(std::string_view contentKey, Done onClosed) {
  const Value alert = Value::map(
      {{"title", Strings::get("Tower_Text48")}, {"content", Strings::get(contentKey)}, {"sureBtn", Value::map()}});
  dispatch(PopupEvent("alertView", alert, whileAlive([onClosed](const Value&) { onClosed(); })));
}

void ClubBossSystem::requireSwitchToClubBossView(const std::string& pointId) {
  _service->requestBossEnter({}, true, whileAlive([this, pointId](const Response& answer) {
                               if (!answer.isSuccess()) return goHome();
                               takeState(answer.data);
                               _pointToReopen = getChallengeTimes() > 0 ? pointId : "";
                               dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, getWayToBossView()));
                             }));
}

void ClubBossSystem::goHome() {
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, Value::map({{"viewName", "homeView"}})));
}

void ClubBossSystem::reopenPointDetail() {
  if (_pointToReopen.empty()) return;
  requestPointInfo(std::exchange(_pointToReopen, {}), [this](const Value& data) {
    dispatch(PopupEvent("ClubBossPointDetailView", Value::map({{"pointData", data}}), {}, 100));
  });
}
