#include "qel/gameplay/clubs/clubWar/controller/ClubWarSystem.h"

#include <cmath>

#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/clubWar/ClubWarEvents.h"
#include "qel/gameplay/clubs/clubWar/service/ClubWarService.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/gameplay/shared/battle/BattleReplay.h"

void ClubWarSystem::userInject() { mapEventListener(EVT_CLUB_SYNCHRONIZED, &ClubWarSystem::forgetWithoutClub); }

std::string ClubWarSystem::getValue(double value, std::string_view unit) {
  return StringFormat("{}{}", std::round(value * 10) / 10, unit);
}

int64_t ClubWarSystem::getActionPoints() const {
  return _developSystem->getBagSystem()->getItemCount(CurrencyIdKind::kClubWarAction);
}

bool ClubWarSystem::mayMark() const { return _clubSystem->getClubInfoOj()->may(ClubRight::kRun); }

int ClubWarSystem::checkAction(const char* costColumn) const {
  if (!_war.getOwn().isAlive()) return ClubWarRules::kFallen;
  if (!_war.getOwn().hasTeam) return ClubWarRules::kNoTeam;
  return getActionPoints() < _war.getClubBattleCfg()[costColumn].asInt() ? ClubWarRules::kTooFewActions : 0;
}

int ClubWarSystem::checkFight(std::string_view fortId) const {
  return _war.isInReach(fortId) ? checkAction("FightCost") : ClubWarRules::kOutOfReach;
}

int ClubWarSystem::checkStation(std::string_view fortId) const {
  if (fortId != ClubWarRules::getBase(_war.getOwnSide())) {
    const ClubWarFort& fort = _war.getFort(fortId);
    if (!_war.isInReach(fortId)) return ClubWarRules::kOutOfReach;
    if (fort.side == ClubWarRules::getRival(_war.getOwnSide()) || fort.defenders >= ClubWarRules::kSeats)
      return ClubWarRules::kNoSeat;
  }
  return checkAction("StationCost");
}

bool ClubWarSystem::tryEnter(const Value&, const Callback<void(Value)>&) {
  requestEnterCampaign([this] {
    dispatch(ViewEvent(EVT_PUSH_VIEW, "ClubWarView", {}, Value::map({{"hasEntered", true}})));
  });
  return true;
}

bool ClubWarSystem::hasRedPoint() {
  return _clubSystem->getHasJoinClub() &&
         getActionPoints() >= ConfigReader::getRecordById("Count", "ClubWarAction")["Limit"].asInt();
}

void ClubWarSystem::describeEntry(std::string_view, EntryState& state) {
  state.hasRedPoint = false;  // full action points aren't a gift, but are there to fight with
  if (GameConfigs::isOn("closeClubWar")) state = {.isShown = false};
}

void ClubWarSystem::listenPush() {
  const auto takeAtFort = [this](bool isFight) {
    return whileAlive([this, isFight](const Value& push) {
      take(push);
      tellFort(push["fortId"], isFight);
    });
  };
  // In these pushes the time of the next action point may be out of date, so the known time is kept.
  const auto takeFate = whileAlive([this](Value push) {
    push.edit("own").set("nextActionTime", _war.getOwn().nextActionTime);
    take(push);
  });
  _service->listenPushClubWarOpen(whileAlive([this](const Value&) {
    _war = {};
    dispatch(Event(EVT_REDPOINT_REFRESH));
  }));
  _service->listenPushClubWar(bind(&ClubWarSystem::take));
  _service->listenPushClubWarPlayerDead(takeFate);
  _service->listenPushBattleStationed(takeAtFort(false));
  _service->listenPushBattleFight(takeAtFort(true));
  _service->listenPushRecoverHP(takeFate);
  _service->listenPushGetLife(takeFate);
}

void ClubWarSystem::take(const Value& data) {
  _war.synchronize(data);
  dispatch(Event(EVT_CLUBWAR_CHANGED));
}

void ClubWarSystem::tellFort(const Value& fortId, bool isFight) {
  dispatch(Event(EVT_CLUBWAR_FORT_CHANGED, Value::map({{"fortId", fortId}, {"isFight", isFight}})));
}

void ClubWarSystem::forgetWithoutClub() {
  if (!_clubSystem->getHasJoinClub()) _war = {};
}

ResponseCallback ClubWarSystem::takeThen(Answered callback) {
  return onSuccess([this, callback](const Value& data) {
    take(data);
    dispatch(Event(EVT_REDPOINT_REFRESH));
    callback(data);
  });
}

ResponseCallback ClubWarSystem::takeWarThen(Done callback, Done onNone) {
  return whileAlive([=, this](const Response& answer) {
    if (const Value& next = answer.data["nextWarTime"])
      ui::toast(*this, "ClubWar_NextWar",
                Value::map({{"time", Countdown::describe(next.asInt() - GameServerAgent::remoteTimestamp())}}));
    if (!answer.isSuccess() || answer.data["nextWarTime"]) return onNone();
    take(answer.data);
    callback();
  });
}

ResponseCallback ClubWarSystem::takeTeamThen(const char* toastKey, Done callback) {
  return takeThen([=, this](const Value& data) {
    _developSystem->getTeamBook()->sync(Value::map().set(TeamType::kClubWar, data["team"]));
    ui::toast(*this, toastKey);
    callback();
  });
}

void ClubWarSystem::requestEnterCampaign(Done callback, Done onNone) {
  _service->requestEnterCampaign({}, true, takeWarThen(callback, onNone));
}

void ClubWarSystem::requestLeaveClubWar() { _service->requestLeaveClubWar({}, false, {}); }

void ClubWarSystem::requestGetClubBattleInfo(Done onNone) {
  _service->requestGetClubBattleInfo({}, false, takeWarThen({}, onNone));
}

void ClubWarSystem::requestHp() { _service->requestHp({}, false, takeThen()); }

void ClubWarSystem::requestTeamUp(const Value& team, Done callback) {
  _service->requestTeamUp(Value::map({{"team", team}}), true, takeTeamThen("Team_Saved", callback));
}

void ClubWarSystem::requestAutoTeamUp(Done callback) {
  _service->requestAutoTeamUp({}, true, takeTeamThen("Arean_Text84", callback));
}

void ClubWarSystem::requestViewFortInfo(const std::string& fortId, Answered callback, bool blockUI) {
  _service->requestViewFortInfo(Value::map({{"fortId", fortId}}), blockUI, takeThen(callback));
}

void ClubWarSystem::requestBattle(const std::string& fortId, const std::string& rid, const std::string& targetName) {
  if (!mayBeginBattle(*this)) return;
  const ResponseCallback showResult = takeThen([this, targetName](const Value& data) {
    dispatch(ViewEvent(
        EVT_SHOW_POPUP, "ClubWarResultView", {.maskOpacity = 225},
        Value::map(
            {{"colorClub", _war.getOwnSide()}, {"targetName", targetName}, {"responseData", data["responseData"]}})));
  });
  _service->requestBattle(Value::map({{"fortId", fortId}, {"rid", rid}}), true,
                          whileAlive([=, this](const Response& answer) {
                            if (answer.resCode == ClubWarRules::kDefenderGone) tellFort(fortId, false);
                            showResult(answer);
                          }));
}

void ClubWarSystem::requestStationed(const std::string& fortId) {
  _service->requestStationed(Value::map({{"fortId", fortId}}), true, takeThen());
}

void ClubWarSystem::requestExchangeMoveTimes(int64_t times) {
  _service->requestExchangeMoveTimes(Value::map({{"times", times}}), true, takeThen());
}

void ClubWarSystem::requestResurrect() { _service->requestResurrect({}, true, takeThen()); }

void ClubWarSystem::requestFortMark(const std::string& fortId) {
  _service->requestFortMark(Value::map({{"fortId", fortId}}), true, takeThen());
}

void ClubWarSystem::requestGetRank(const std::string& businessType, int rankType, int64_t first, int64_t last,
                                   Done callback) {
  _service->requestGetRank(
      Value::map({{"businessType", businessType}, {"rankType", rankType}, {"start", first}, {"end", last}}), true,
      onSuccess([this, callback](const Value& page) {
        _war.getRankModel().synchronize(page);
        callback();
      }));
}

void ClubWarSystem::replayFight(const std::string& reportId, const std::string& fortId) {
  if (!mayBeginBattle(*this)) return;
  _service->requestReport(
      Value::map({{"reportId", reportId}}), true, onSuccess([this, fortId](const Value& report) {
        BattleReplay::start(
            *this, {.courses = report["courses"],
                    .place = {.battleConfigId = _war.getClubBattleCfg()["BattleConfig"].asText(),
                              .background = _war.getClubBattleCfg()["Background"].asText(),
                              .wayBack = Value::map(
                                  {{"viewName", "ClubWarView"}, {"isBackEntrance", true}, {"fortId", fortId}})}});
      }));
}
