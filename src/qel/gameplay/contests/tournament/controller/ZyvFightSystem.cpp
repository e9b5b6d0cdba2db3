/*
 * Carries the tournament's state between the server, the models and the views. Requests go out
 * through the service; their answers are merged into `_zyvFight` or `_zyvFightReport` first, and
 * only then are events dispatched or callbacks run, so that listeners read the new state. Handlers
 * are bound to the system's lifetime. Some requests call back after success only, others after a
 * failure too, and callers must know which they use. The rest answers questions about rounds,
 * heroes, bets and times from the models, and reports the tournament's state to the entry list and
 * the daily reset.
 */
#include "qel/gameplay/contests/tournament/controller/ZyvFightSystem.h"

#include <algorithm>

#include "foundation/Json.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/tournament/controller/ZyvReplay.h"
#include "qel/gameplay/contests/tournament/service/ZyvFightService.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/gameplay/shared/battle/ReplayRegistry.h"
#include "qel/gameplay/shared/entries/ChallengeHub.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

ToastEvent makeShortTip(std::string_view textId) { return ShowTipEvent(Strings::get(textId), {.duration = 0.2f}); }

auto handPlayerTo(std::string rid, ZyvFightSystem::PlayerCallback callback) {
  // The rid comes from the request and is set before the answer is merged in. The player is a
  // local of this handler, so a callback that wants to keep it must take a copy.
  return [rid = std::move(rid), callback = std::move(callback)](const Value& data) {
    ZyvFightPlayer player;
    player.setRid(rid);
    player.synchronize(data["playerInfo"]);
    callback(player);
  };
}

}  // namespace

void ZyvFightSystem::userInject() {
  ChallengeHub::link(*this, "ZyvFightMainView");
  // Lets replays of this battle type be started from a bare report. The way back is asked for when
  // a replay is requested and not here, since it depends on where the player is at that time.
  _replayRegistry->add(
      std::string(GameEnvType::kZyv), whileAlive([this](const Value& report) {
        requestBattleRecord(Value::map({{"reportId", report["reportId"]}, {"wayBack", _replayRegistry->getWayBack()}}));
      }));
}

bool ZyvFightSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  // The answer comes later, so `data` and `gotoView` are captured by copy; the references would be
  // gone by then. The true returned below therefore doesn't mean that the view is open. A caller
  // without `gotoView` gets the main view pushed.
  requestData(true, [=, this] {
    if (gotoView) return gotoView(data);
    dispatch(ViewEvent(EVT_PUSH_VIEW, "ZyvFightMainView", {}, data));
  });
  return true;
}

// ---- How the heat stands

void ZyvFightSystem::requestData(bool showWaiting, Callback<void()> callback) {
  const auto answered = [this, callback](const auto& response) {
    if (response.isSuccess()) {
      synchronize(response.data);
      dispatch(Event(EVT_ZYVFIGHT_REQUESTDATA_SUCC));
      dispatch(Event(EVT_ZYVFIGHT_UPDATEMATCH_SUCC));
    }
    // The callback also runs after a failed request, with the state left as it was. Only the
    // locked tournament holds it back, and so tryEnter() opens no view in that case.
    if (response.resCode != kTournamentLocked) callback();
  };
  _zyvFightService->requestEnter({}, whileAlive(answered), showWaiting);
}

void ZyvFightSystem::requestRefreshCurrVsInfo(Callback<void()> callback) {
  // Unlike in requestData(), the callback runs after a success only; a caller that waits for it
  // gets no word of a failure.
  _zyvFightService->requestRefreshCurrVsInfo({}, onSuccess([this, callback](const Value& data) {
                                               synchronize(data);
                                               dispatch(Event(EVT_ZYVFIGHT_REFRESH_ENEMY_SUC));
                                               dispatch(Event(EVT_ZYVFIGHT_UPDATEMATCH_SUCC));
                                               callback();
                                             }));
}

void ZyvFightSystem::requestRefreshTourInfo() {
  _zyvFightService->requestRefreshTourInfo({}, onSuccess([this](const Value& data) {
                                             synchronize(data);
                                             dispatch(Event(EVT_ZYVFIGHT_TOURINFO_SUCC));
                                           }));
}

void ZyvFightSystem::requestInSystemPulse(std::string_view funcName) {
  // No handler is given, so nothing here depends on the answer.
  _zyvFightService->requestInSystemPulse(Value::map({{"funcName", funcName}}), {});
}

void ZyvFightSystem::requestFindCurRoundVsInfo(Callback<void()> callback, bool showWaiting) {
  const auto answered = [this, callback](const auto& response) {
    // A failure keeps the old report, and the callback runs regardless. It can't tell from being
    // called that the data is new.
    if (response.isSuccess()) _zyvFight.syncFirstSimplifyReport(response.data);
    callback();
  };
  _zyvFightService->requestFindCurRoundVsInfo({}, whileAlive(answered), showWaiting);
}

void ZyvFightSystem::requestTourVsShow(Callback<void()> callback, bool showWaiting) {
  const auto answered = [this, callback](const auto& response) {
    if (response.isSuccess()) {
      // Emptied first, so that nothing of an earlier answer lingers among the new reports. As this
      // happens on success only, a failed request leaves the old reports in place for the
      // callback.
      _zyvFightReport.initData();
      _zyvFightReport.synchronize(response.data);
      _zyvFightReport.syncWonderfulReport(response.data);
      _zyvFightReport.syncWatchTour(response.data);
    }
    callback();
  };
  _zyvFightService->requestTourVsShow({}, whileAlive(answered), showWaiting);
}

void ZyvFightSystem::requestPlayerInfo(const std::string& rid, PlayerCallback callback) {
  _zyvFightService->requestPlayerInfo(Value::map({{"rid", rid}}), onSuccess(handPlayerTo(rid, callback)));
}

void ZyvFightSystem::requestTodayPlayerInfo(const std::string& rid, PlayerCallback callback) {
  _zyvFightService->requestTodayPlayerInfo(Value::map({{"rid", rid}}), onSuccess(handPlayerTo(rid, callback)));
}

void ZyvFightSystem::synchronize(const Value& data) {
  // Notes when the heat's state was last told. doReset() compares this time with the current one
  // to see whether the state belongs to a day that has passed.
  _toldAt = GameServerAgent::remoteTimestamp();
  _zyvFight.synchronize(data);
}

// ---- Applying and teams

bool ZyvFightSystem::hasEnoughHeroes() const {
  // The limit itself is enough: with a limit of 10, ten heroes may apply and nine may not.
  // std::ssize gives a signed count, which avoids comparing signed with unsigned.
  return std::ssize(_heroLookups->getOwnHeroIds()) >= ConfigReader::getConfigValue("ZYV_ApplyLimit").asInt();
}

void ZyvFightSystem::tryApply() {
  // Checked here before asking the server, so that a player with too few heroes gets a popup that
  // says so and no request is sent.
  if (hasEnoughHeroes())
    requestApply();
  else
    dispatch(PopupEvent("ZyvFightNoHeroView"));
}

void ZyvFightSystem::requestApply() {
  _zyvFightService->requestApply({}, onSuccess([this](const Value& data) {
                                   // Set before the answer is merged, so whatever the answer tells
                                   // of the player has the last word.
                                   _zyvFight.setMyStatus(kMyStatus::kApply);
                                   synchronize(data);
                                   _zyvFight.syncTeam(data["playerInfo"]);
                                   // Takes back the hint that the player can join at once, without
                                   // waiting for the server to send that part. The refresh event
                                   // below comes after it, so that the marks are drawn from the
                                   // new value.
                                   syncRedPointData(Value::map({{"canJoinTour", 0}}));
                                   dispatch(Event(EVT_ZYVFIGHT_APPLY_SUCC));
                                   dispatch(Event(EVT_REDPOINT_REFRESH));
                                   dispatch(makeShortTip("ZyvFight_Text6"));
                                 }));
}

void ZyvFightSystem::requestTeamUp(const Value& form, Callback<void()> callback, bool notShowTips) {
  _zyvFightService->requestTeamUp(Value::map({{"form", form}}), onSuccess([=, this](const Value& data) {
                                    // The team is stored before the callback runs, which may thus
                                    // read the new line-up from the model.
                                    takeTeam(data);
                                    if (!notShowTips) dispatch(makeShortTip("ZyvFight_Text38"));
                                    callback();
                                  }));
}

void ZyvFightSystem::requestAutoTeamUp() {
  _zyvFightService->requestAutoTeamUp({}, onSuccess([this](const Value& data) { takeTeam(data); }));
}

// Both ways of forming a team, by hand and automatic, end here, so views need to listen for one
// event only.
void ZyvFightSystem::takeTeam(const Value& answer) {
  _zyvFight.syncTeam(answer["playerInfo"]);
  dispatch(Event(EVT_ZYVFIGHT_TEAMUP_SUCC));
}

std::vector<std::string> ZyvFightSystem::getOwnHeroIds() const { return sortHeroList(_heroLookups->getOwnHeroIds()); }

std::vector<std::string> ZyvFightSystem::getHeroIdsByType(std::string_view heroType) const {
  return sortHeroList(_heroLookups->getHeroIdsByType(heroType));
}

// The strength is measured without positions, since the heroes' positions are those of the main team.
std::vector<std::string> ZyvFightSystem::sortHeroList(std::vector<std::string> heroIds) const {
  // The strengths are worked out once for each hero. Computed inside the sort, they would be
  // worked out again for every comparison.
  std::map<std::string, int64_t> combats;
  for (const std::string& id : heroIds)
    combats[id] = _heroLookups->getHeroById(id)->getCombatWithoutPos(GameEnvType::kZyv);
  // Sorts the strongest first by negating the strength, and equals by id, so the order is the same
  // on every call. With a at 500, b at 900 and c at 500, the keys are (-900, b), (-500, a) and
  // (-500, c), which gives b, a, c.
  std::ranges::sort(heroIds, {}, [&](const std::string& id) { return std::pair(-combats[id], id); });
  return heroIds;
}

bool ZyvFightSystem::isRoundLocked(int round) const {
  // Past rounds are locked and future ones open: in round 5, round 4 gives true and round 6 false.
  // For the current round the time status decides, which relies on the statuses being numbered in
  // the order of the day.
  if (round != _zyvFight.getRound()) return round < _zyvFight.getRound();
  return getCurRoundTimeStatus() > kTimeStatus::kPreEmbattle;
}

// ---- Boxes and bets

void ZyvFightSystem::requestRoundBoxReward(int round) {
  _zyvFightService->requestRoundBoxReward(Value::map({{"round", round}}), onSuccess([this, round](const Value& data) {
                                            // The box is marked as claimed from the round that was
                                            // asked for, not from the answer. The answer travels
                                            // on with the event.
                                            _zyvFight.syncRoundBoxState(round, ZyvRivalInfo::kBoxClaimed);
                                            dispatch(Event(EVT_ZYVFIGHT_GETREWARD_SUCC, data));
                                          }));
}

void ZyvFightSystem::requestOneKeyZyvFight() {
  _zyvFightService->requestOnekeyReward(
      {}, onSuccess([this](const Value& data) {
        // The answer's keys are the rounds whose boxes were opened, so only those are marked. The
        // rewards themselves go to the popup in one piece.
        for (const auto& [round, rewards] : data.entries())
          _zyvFight.syncRoundBoxState(Value(round).asInt32(), ZyvRivalInfo::kBoxClaimed);
        // The same event as in takeTeam(), here with an empty map. A listener can't conclude from
        // it that the line-up has changed.
        dispatch(Event(EVT_ZYVFIGHT_TEAMUP_SUCC, Value::map()));
        dispatch(PopupEvent("ZyvFightOnekeyRewardView", Value::map({{"serverData", data}})));
      }));
}

void ZyvFightSystem::requestOddPlayerList(Callback<void()> callback) {
  _zyvFightService->requestOddPlayerList({}, onSuccess([this, callback](const Value& data) {
                                           _zyvFight.syncOddPlayerList(data);
                                           callback();
                                         }));
}

void ZyvFightSystem::requestBets(const std::string& rid, int bettingType, Callback<void()> callback,
                                 Callback<void()> onFailure) {
  const auto answered = [=, this](const auto& response) {
    // Failures are handed to the caller, which is why this handler looks at the response itself
    // instead of using onSuccess().
    if (!response.isSuccess()) return onFailure();
    dispatch(ShowTipEvent(Strings::get("ZyvFight_Gamble_Tip")));
    // The answer brings the list of players anew, with the bet in it, so isBettingFinished() is
    // right by the time the callback runs.
    _zyvFight.syncOddPlayerList(response.data);
    callback();
  };
  _zyvFightService->requestBets(Value::map({{"bettedId", rid}, {"bettingType", bettingType}}), whileAlive(answered));
}

bool ZyvFightSystem::isBettingFinished() const {
  const auto& list = _zyvFight.getOddPLayerList();
  const auto isBetOn = [](const ZyvFightPlayer& player) { return player.getBettingType() != ZyvFightPlayer::kNoBet; };
  // One bet on any player finishes the betting. A list that was never read counts as finished too,
  // whereas a list that is read but empty doesn't, since any_of over nothing is false.
  return !list || std::ranges::any_of(*list, isBetOn);
}

// ---- Replays

void ZyvFightSystem::requestBattleRecord(const Value& record, bool showWaiting) {
  // If no battle may begin now, nothing is requested.
  if (!mayBeginBattle(*this)) return;
  _zyvFightService->requestBattleRecord(Value::map({{"reportId", record["reportId"]}}),
                                        onSuccess([=, this](const Value& data) { replay(data, record); }), showWaiting);
}

void ZyvFightSystem::requestWatchTourVsShow(const Value& record, Callback<void()> callback, bool showWaiting) {
  // Returns without running the callback, so a caller mustn't rely on it to end a waiting state.
  if (!mayBeginBattle(*this)) return;
  const auto watch = [=, this](const Value& data) {
    // Both models keep a list of watched replays and must be told together; isWdReportWatched()
    // reads the one in the reports. This happens before the replay starts, so it holds even if the
    // replay can't be shown, and the callback runs in that case too.
    _zyvFight.syncWatchTour(data);
    _zyvFightReport.syncWatchTour(data);
    replay(data, record);
    callback();
  };
  _zyvFightService->requestWatchTourVsShow(Value::map({{"index", record["index"]}, {"reportId", record["reportId"]}}),
                                           onSuccess(watch), showWaiting);
}

void ZyvFightSystem::replay(const Value& answer, const Value& record) {
  // The battle comes as JSON text inside the answer and has to be parsed first. When the replay
  // can't be started, the player is told by a tip.
  if (!enterBattle(parseJson(answer["battle"].text()), record["mainPlayerId"].asText(), record))
    dispatch(ShowTipEvent(Strings::get("ZyvFight_NoReplay")));
}

bool ZyvFightSystem::enterBattle(const Value& battleData, std::string mainPlayerId, const Value& record) {
  // An empty id means that the battle is seen from the player's own side.
  return ZyvReplay::start(*this, battleData, mainPlayerId.empty() ? getOwnRid() : mainPlayerId, record);
}

bool ZyvFightSystem::isWdReportWatched(int round) const {
  // The list holds plain round numbers, so a replay is looked up by its round and not by its
  // report id.
  return std::ranges::any_of(_zyvFightReport.getWatchTourList().items(),
                             [round](const Value& watched) { return watched.asInt() == round; });
}

// ---- Times and names

ZyvFightClock ZyvFightSystem::getClock() const { return {_zyvFight, GameServerAgent::remoteTimestamp()}; }

std::string ZyvFightSystem::getShowInfoTime() const {
  // There may be no countdown at the moment. The text is empty then, and callers needn't check for
  // it themselves.
  const auto countdown = getClock().getDayCountdown();
  return countdown ? TimeUtil::formatTime(Strings::get(countdown->textId), countdown->seconds) : "";
}

// Only 11 and 12 are told apart; any other number gets the last text. Hence getRoundText() comes
// here only for rounds beyond the first stage and builds the names of the earlier ones from their
// number.
std::string ZyvFightSystem::getFinalRoundText(int round) {
  if (round == 11) return Strings::get("ZyvFight_Text10");
  return Strings::get(round == 12 ? "ZyvFight_Text11" : "ZyvFight_Text12");
}

std::string ZyvFightSystem::getRoundText(int round) {
  return round > ZyvFight::kFristMatchMaxRound ? getFinalRoundText(round)
                                               : Strings::get("ZyvFight_Text15", {{"round", round}});
}

std::string ZyvFightSystem::getOwnRid() const { return _developSystem->getPlayer()->getRid(); }

ZyvFightPlayer ZyvFightSystem::describeSelf() const {
  // Only these three values are filled in. Everything else keeps what ZyvFightPlayer has by
  // default, so the result serves to display the player and not to look up a team or a bet.
  const auto& player = *_developSystem->getPlayer();
  return ZyvFightPlayer(
      Value::map({{"rid", player.getRid()}, {"nickname", player.getNickName()}, {"level", player.getLevel()}}));
}

// ---- For the rest of the game

bool ZyvFightSystem::isOpen() const { return _systemKeeper->isUnlock("ZYV").isUnlocked; }

void ZyvFightSystem::describeEntry(std::string_view, EntryState& state) {
  state.hasRedPoint = false;  // the entry's mark tells of the matches instead
  // The order matters: if the tournament is both newly opened and running, the second line
  // overwrites the first and the entry is marked as live. If it is neither, the mark stays as it
  // was passed in.
  if (hasNewOpenEffect()) state.mark = Strings::get("ZyvFight_MarkNew");
  if (isActive()) state.mark = Strings::get("ZyvFight_MarkLive");
}

void ZyvFightSystem::syncDiff(std::string_view part, const Value& data) {
  // Anything but the first part is taken for red point data, which fits as long as the module
  // registers just these two.
  if (part == "player.tourData")
    syncNewEffectState(data);
  else
    syncRedPointData(data);
}

void ZyvFightSystem::doReset(std::string_view resetId, const Value&, const Value& data) {
  if (resetId != ResetId::kZyvFightReset) return;
  // The daily reset is told some seconds late. The player may have applied to a heat of the new day already.
  if (!TimeUtil::isSameDay(_toldAt, GameServerAgent::remoteTimestamp(), kGameDay)) {
    // Reached only if the state was last told on an earlier game day. If the day changed, the
    // player read the new heat 3 seconds later and the reset came after 10, both times lie in the
    // same day and the new application survives.
    _zyvFight.initData();
    _zyvFightReport.initData();
  }
  // From here on all runs in either case, as the marks and the views need the reset even when the
  // heat's state was kept.
  syncRedPointData(data);
  syncNewEffectState(data);
  dispatch(Event(EVT_ZYVFIGHT_RESET));
}
