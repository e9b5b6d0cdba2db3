#include "qel/gameplay/contests/rtpvp/controller/LadderController.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/interactor/RTPVPEvents.h"
#include "qel/gameplay/contests/rtpvp/LadderEvents.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderMatchSystem.h"
#include "qel/gameplay/shared/battle/ClosedPort.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "vosk/Injector.h"

void LadderController::userInject() {
  mapEventListener(EVT_RTPVP_CONN_SUCC, &LadderController::onConnected);
  mapEventListener(EVT_RTPVP_CONN_RESUMED, &LadderController::onResumed);
  mapEventListener(EVT_RTPVP_CONN_FAIL, &LadderController::onNotConnected);
  mapEventListener(EVT_RTPVP_CONN_ERROR, &LadderController::onConnectionLost);
  mapEventListener(EVT_RTPVP_BATTLE_MATCH, &LadderController::onBattleMatch);
  mapEventListener(EVT_RTPVP_BATTLE_RESULT, &LadderController::onResult);
  mapEventListener(EVT_LADDER_MATCH_FAIL, &LadderController::abort);
  mapEventListener(EVT_LADDER_BANPICK_START, &LadderController::onBanpickStart);
  mapEventListener(EVT_LADDER_PICK_HERO, &LadderController::pickHero);
  mapEventListener(EVT_LADDER_TEAMUP_START, &LadderController::onTeamUpStart);
  mapEventListener(EVT_LADDER_EMBATTLE_READY, &LadderController::onTeamReady);
}

LadderMatchSystem& LadderController::getMatchSystem() const { return *getInjector()->getInstance<LadderMatchSystem>(); }

// ---- The connection

void LadderController::enterRTPVP(const std::string& battleServerIP, int battleServerPort, std::string roomId,
                                  Value battleData) {
  _roomId = std::move(roomId);
  _battleData = std::move(battleData);
  _readyPlayers = _battle = {};
  getService()->connect(battleServerIP, battleServerPort);
  _stage = Stage::kConnecting;
}

// This event also comes when another mode has connected to a battle server.
void LadderController::onConnected() {
  if (_stage != Stage::kConnecting) return;
  connectSucc();
  getMatchSystem().requestEnsureConnectPvp();
}

void LadderController::connectSucc() {
  _stage = Stage::kJoining;
  getService()->join(_battleData, _roomId, whileAlive([this](const Response& answer) {
                       if (!answer.isSuccess()) return onConnectionLost();
                       // A game that was restarted may join in the middle of the picks, so it asks how far they are.
                       if (_stage == Stage::kJoining) onResumed();
                     }));
}

void LadderController::onResumed() {
  if (isLeading()) requestPickStatus(onSuccess(bind(&LadderController::catchUp)));
}

// Applies all that was pushed while the connection was down.
void LadderController::catchUp(const Value& status) {
  if (!status || !isLeading()) return;
  sendEvent(EVT_LADDER_BANPICK_START, status);
  _model->setPicks(status["picks"]);
  _model->setPickTurn(status["turn"].asText());
  sendEvent(EVT_LADDER_HERO_CHOSEN, Value::map({{"turn", status["turn"]}}));
  sendEvent(EVT_LADDER_EMBATTLE_READY, status);
  if (status["isTeamUp"].isOn()) sendEvent(EVT_LADDER_TEAMUP_START, status);
}

void LadderController::onBattleMatch(const Event& event) {
  if (isLeading()) _battle = event.getData();
}

void LadderController::abort() {
  if (std::exchange(_stage, Stage::kIdle) != Stage::kIdle) getService()->disconnect();
}

void LadderController::onResult(const Event& event) {
  const Value& result = event.getData()["resultData"];
  // No winner before the picks means that the rival has never confirmed. The game server reports the failed match.
  if (_stage == Stage::kJoining && result["winner"] == "") return abort();
  endWith(result);
}

void LadderController::onNotConnected() {
  if (_stage != Stage::kConnecting || !isBattlePortClosed(*this)) return;
  abort();
  getMatchSystem().callOffMatch();
}

void LadderController::onConnectionLost() { endWith(Value::map({{"reason", "disconnect"}})); }

void LadderController::endWith(const Value& resultData) {
  if (!isLeading()) return;
  abort();
  getMatchSystem().requestBattleResult(resultData);
}

// ---- Picks

void LadderController::onBanpickStart(const Event& event) {
  if (_stage != Stage::kJoining) return;
  _stage = Stage::kPicking;
  bankpickStart(event);
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "ladderBanpickView"));
}

void LadderController::bankpickStart(const Event& event) {
  _model = make<LadderBanpick>(event.getData()["heroes"], event.getData()["turn"].asText());
}

void LadderController::pickHero(const Event& event) {
  // If the start of the picks was missed, `catchUp` sets the model with all its picks.
  if (!_model || _stage == Stage::kJoining) return;
  const Value& pick = event.getData();
  _model->pickHero(pick["rid"].asText(), pick["heroId"].asText());
  _model->setPickTurn(pick["turn"].asText());
  sendEvent(EVT_LADDER_HERO_CHOSEN, pick);
}

void LadderController::mockClick() {
  if (_model && _model->getPickTurn() == getService()->fetchRid()) onClickHero(_model->rollHero());
}

// ---- Team-up

void LadderController::onTeamUpStart() {
  // If it is still somebody's turn, the last picks were missed. `catchUp` applies them and sends this event again.
  if (_stage != Stage::kPicking || !_model->getPickTurn().empty()) return;
  _stage = Stage::kLoading;
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "ladderBattleScene", {}, makeTeamUpData()));
}

Value LadderController::makeTeamUpData() const {
  const Value& rule = getMatchSystem().getLadderSeason()->getSeasonRule();
  const Value& matrix = ConfigReader::getRecordById("BattleMatrix", rule["BattleMatrix"].asText());
  Value heroes = Value::list();
  for (const auto& [rid, picks] : _model->getPickHeroes())
    for (const std::string& heroId : picks) heroes.add(heroId);
  const int64_t ownPicks = std::ssize(_model->getPicksOf(getService()->fetchRid()));
  const int64_t most = std::min({matrix["Martrix"].asInt(), matrix["BattleField"].asInt(), ownPicks});
  return Value::map({{"heros", heroes},
                     {"background", ConfigReader::getConfigValue("RealTimeFight_Background")},
                     {"maxHeroNumber", Value::list({most})},
                     {"maxSubNum", matrix["Substitution"]},
                     {"battleField", matrix["BattleField"]}});
}

void LadderController::mockTeamUp() {
  if (!_model) return;
  Value wave = Value::map();
  for (const std::string& heroId : _model->getPicksOf(getService()->fetchRid()))
    wave.set(std::to_string(wave.size() + 1), heroId);
  ready(TeamRecord{{wave}}.toValue());
}
