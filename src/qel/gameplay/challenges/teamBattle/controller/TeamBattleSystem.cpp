/*
 * Sends the player's requests about the team battle and merges the answers and pushes into one
 * model. Data about the team pass through `apply` before an event or callback tells of them, so
 * whoever hears of a change finds it in the model already. A battle runs along `BattleRoad`, for
 * which `planBattle` supplies the session, the finishing request and the ways out. Two pieces of
 * state live beside the model: `_call`, the latest unanswered call for help, and
 * `_hasNewsOfReset`, which carries a reset from `onReset` to `goBackWith`.
 */
#include "qel/gameplay/challenges/teamBattle/controller/TeamBattleSystem.h"

#include <algorithm>

#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/session/challenge/ScaledBattleSessions.h"
#include "qel/gameplay/challenges/teamBattle/TeamBattleEvents.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattleCollect.h"
#include "qel/gameplay/challenges/teamBattle/service/TeamBattleService.h"
#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "qel/gameplay/shared/battle/BattleReport.h"
#include "qel/gameplay/shared/battle/BattleRoad.h"
#include "qel/gameplay/shared/entries/ChallengeHub.h"
#include "qel/gameplay/shared/popups/ContentPopup.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/rules/ChatRules.h"
#include "qel/rules/heroes/HeroPrototype.h"
#include "qel/rules/strength/Strength.h"

// The flag test is registered under `kHeritageView`, "TeamBattleView", which differs in its first
// letter from the view name "teamBattleView". The two strings aren't interchangeable.
void TeamBattleSystem::userInject() {
  ChallengeHub::link(*this, "teamBattleView");
  _heritageSystem->registerFlagTest(kHeritageView,
                                    [](auto flag, auto heroId, const Value&) { return hasHeritageFlag(flag, heroId); });
}

// Null means that the player isn't among the known members. `isHasJoinTeam` rests on this, and not
// on the team's id, which outlives the team in the model.
const TeamBattlePlayer* TeamBattleSystem::getOwnMember() const {
  return _model.getPlayerByRid(_developSystem->getPlayer()->getRid());
}

bool TeamBattleSystem::isCaptain() const { return _model.getCaptainId() == _developSystem->getPlayer()->getRid(); }

bool TeamBattleSystem::isCollectRewardToGet() const {
  return std::ranges::any_of(_model.getCollectMap(), [](const auto& entry) {
    return entry.second.getStatus() == TBCollectStatus::kFinishNotGet;
  });
}

const Value& TeamBattleSystem::getHeroLibraryByRivalId(std::string_view rivalId) {
  return ConfigReader::requireRecordById("TeamBattleLibrary", rivalId);
}

// An unknown hero id counts as a hero without the flag.
bool TeamBattleSystem::hasHeritageFlag(std::string_view flag, std::string_view heroId) {
  const HeroPrototype* hero = HeroPrototype::find(heroId);
  return hero && hero->hasHeritageFlag(flag);
}

// Takes the first id in the order of combat strength that isn't in `takenHeroIds`. With heroes A,
// B, C from the strongest down and A taken, the result is B. If all three are taken, it falls back
// to A.
std::string TeamBattleSystem::findStrongestHero(const Value& takenHeroIds) const {
  const std::vector<std::string> heroIds = _developSystem->getPlayer()->getStrength().getHeroIdsByCombat();
  for (const std::string& id : heroIds)
    if (!std::ranges::count(takenHeroIds.items(), Value(id))) return id;
  return heroIds.front();
}

// Data without `teamInfo` mean that the player has no team, so an answer that leaves the team as
// it is must still bring `teamInfo` to come through here. The clearing has to come first, because
// `syncPlayerInfo` can bring members, captain and buffs of its own, which a later clearing would
// wipe out. The count is set after the merge since it is read from the merged run.
void TeamBattleSystem::apply(const Value& data) {
  if (!data["teamInfo"]) _model.clearTeamData();
  _model.synchronize(data);
  _model.syncPlayerInfo(data);
  _model.syncCollect(data["collect"]);
  _model.setTeamBattleCount(_model.getPassStages());
  // The model keeps the old team's id after the members are cleared, so membership decides whether
  // the chat gets a room or an empty id.
  _chatSystem->setRoom(ChannelId::kTeam, isHasJoinTeam() ? _model.getTeamId() : "");
}

// The lambda holds its own copy of `eventData`, since the answer comes long after the caller's
// argument is gone.
ResponseCallback TeamBattleSystem::thenTell(EventType event, const Value& eventData) {
  return onSuccess([=, this](const Value& data) {
    apply(data);
    dispatch(Event(event, eventData));
  });
}

void TeamBattleSystem::requestMainInfo(Callback<void(const Value&)> callback) {
  _service->requestMainInfo(onSuccess([this, callback](const Value& data) {
    apply(data);
    callback(data);
  }));
}

void TeamBattleSystem::requestUpdateTeamInfo() { _service->requestUpdateTeamInfo(thenTell(EVT_TB_UPDATEDATA_SUCC)); }

void TeamBattleSystem::requestCreateTeam(const std::string& rivalId) {
  _service->requestCreateTeam(Value::map({{"rivalId", rivalId}, {"heroId", findStrongestHero()}}),
                              thenTell(EVT_TB_JOIN_SUCC, Value::map({{"showBuff", true}})));
}

void TeamBattleSystem::requestQuickJoin(const std::string& rivalId) {
  _service->requestQuickJoin(Value::map({{"rivalId", rivalId}, {"heroId", findStrongestHero()}}),
                             thenTell(EVT_TB_JOIN_SUCC));
}

// The call is taken out of `_call` before the request goes, so `getCall` no longer offers it, even
// if the request fails. Its `heroIds` keep the player from joining with a hero whom the team
// already has.
void TeamBattleSystem::requestAcceptInvite() {
  const Value call = std::exchange(_call, {});
  _service->requestAcceptInvite(
      Value::map({{"teamId", call["teamId"]}, {"heroId", findStrongestHero(call["heroIds"])}}),
      thenTell(EVT_TB_JOIN_SUCC));
}

void TeamBattleSystem::requestLeaveTeam() { _service->requestLeaveTeam(thenTell(EVT_TEAMBATTLE_LEAVETEAM_SUCC)); }

void TeamBattleSystem::requestSelectHero(const std::string& heroId) {
  _service->requestSelectHero(Value::map({{"heroId", heroId}}), thenTell(EVT_TEAMBATTLE_SELECTHERO_SUCC));
}

// Unlike `requestSelectHero`, this leaves the model alone: the event is dispatched without
// applying the answer.
void TeamBattleSystem::requestAssisttHero(const std::string& heroId) {
  _service->requestAssisttHero(Value::map({{"heroId", heroId}}),
                               onSuccess([this] { dispatch(Event(EVT_TEAMBATTLE_ASSISTHERO_SUCC)); }));
}

void TeamBattleSystem::requestSelectBuff(const std::string& buffId) {
  _service->requestSelectBuff(Value::map({{"buffIds", Value::list({buffId})}}), thenTell(EVT_TB_UPDATEDATA_SUCC));
}

void TeamBattleSystem::requestForbidQuickJoin(int flag) {
  _service->requestForbidQuickJoin(Value::map({{"forbid", flag}}), thenTell(EVT_TB_UPDATEDATA_SUCC));
}

// Works in milliseconds and rounds up, so that 0 is returned only when the pause is really over.
// With a `CoolDown` of 60, a last call at 100000 and the time now 130500, 29500 ms are left, and
// (29500 + 999) / 1000 gives 30. A single millisecond still gives 1. Before the first call the
// stored time is 0, which leaves a negative rest and so 0.
int64_t TeamBattleSystem::getSecondsToNextCall() const {
  const int64_t pause = ConfigReader::getDataByNameIdAndKey("Count", "TeamBattleCall", "CoolDown").asInt() * 1000;
  const int64_t left = _model.getLastWorldInviteTs() + pause - GameServerAgent::remoteTimeMillis();
  return std::max<int64_t>(0, (left + 999) / 1000);
}

void TeamBattleSystem::requestWorldInvite() {
  _service->requestWorldInvite(onSuccess([this] {
    // The pause starts with the successful answer, so a failed call costs no waiting. The time
    // must come from the same clock that `getSecondsToNextCall` reads.
    _model.setLastWorldInviteTs(GameServerAgent::remoteTimeMillis());
    ui::toast(*this, "TeamBattle_Called");
  }));
}

void TeamBattleSystem::requestInviteList(TBInviteType type, int64_t first, int64_t last, Callback<void()> callback) {
  const auto onPage = [=, this](const Value& data) {
    // Clearing empties the lists of both types, not just that of `type`. It must come before the
    // merge, or it would drop the page that has just come.
    if (first == 1) _model.clearInviteList();
    _model.syncInviteList(data["list"], type);
    _model.syncInviteListCount(data, type);
    dispatch(Event(EVT_TEAMBATTLE_INVITELIST_SUCC));
    callback();
  };
  _service->requestInviteList(Value::map({{"type", type}, {"start", first}, {"end", last}}), onSuccess(onPage));
}

// The event carries the action that was asked for, not one from the answer, so listeners can tell
// a hero lent from one taken back.
void TeamBattleSystem::requestInviteFriend(TBInviteType type, const std::string& rid, const std::string& heroId,
                                           int slot, TBInviteAction action) {
  _service->requestInviteFriend(
      Value::map({{"type", type}, {"rid", rid}, {"heroId", heroId}, {"index", slot}, {"chtype", action}}),
      thenTell(EVT_TEAMBATTLE_INVITE_SUCC, Value::map({{"chtype", action}})));
}

void TeamBattleSystem::requestSaveTeam(const Value& team, Callback<void()> callback) {
  _service->requestSaveTeam(Value::map({{"team", team}}), onSuccess([this, callback](const Value& data) {
                              apply(data);
                              callback();
                            }));
}

// The first callback sends the request, and the second turns its answer into the plan for the
// battle.
void TeamBattleSystem::requestEnterBattle() {
  BattleRoad::enter(
      *this, [this](ResponseCallback answered) { _service->requestEnterBattle(answered); },
      [this](const Value& battle) { return planBattle(battle); });
}

BattlePlan TeamBattleSystem::planBattle(const Value& battle) {
  const Value& rival = getHeroLibraryByRivalId(battle["rivalId"].text());
  // From here on the flag stands only for resets that happen after this battle has begun.
  _hasNewsOfReset = false;
  BattlePlan plan{.session = make<TeamBattleSession>(battle),
                  .place = {SettingBattleTypes::kTeamBattle, rival["StageBattleConfig"].asText(),
                            rival["Background"].asText(), ChallengeHub::getWayBack("teamBattleView")}};
  // The model is updated before `answered` passes the answer on, so the result is shown over the
  // new state of the run. A failure is passed on too, without touching the model, so that the road
  // learns of it.
  plan.requestFinish = [this](const Value& summary, ResponseCallback answered) {
    _service->requestBattleResult(Value::map({{"resultData", summary}}),
                                  whileAlive([this, answered](const Response& answer) {
                                    if (answer.isSuccess()) apply(answer.data);
                                    answered(answer);
                                  }));
  };
  // A lost battle gets the common report. A won one gets the popup of the team battle, which is
  // given no data.
  plan.showResult = [this](BattleRoad& road, const Value& answer) {
    if (!answer["pass"].isOn()) return showPopup(*this, BattleReport::of(road));
    dispatch(PopupEvent("teamBattleWinView", {}, {}, 200));
  };
  plan.onRefused = [this](auto&&...) { gotoMainBattleView(); };
  plan.onLeft = bind(&TeamBattleSystem::gotoMainBattleView);
  return plan;
}

// Uses `whileAlive` instead of `onSuccess` because a failure must be told as well. Only the
// player's own data are merged: `apply` would forget the team if the answer had no `teamInfo`.
ResponseCallback TeamBattleSystem::thenTellOfBoxes() {
  return whileAlive([this](const Response& answer) {
    if (!answer.isSuccess()) return void(dispatch(Event(EVT_TB_OPENSTAGEBOX_FAILED)));
    _model.syncPlayerInfo(answer.data);
    dispatch(Event(EVT_TB_OPENSTAGEBOX_SUCC, Value::map({{"rewards", answer.data["rewards"]}})));
  });
}

void TeamBattleSystem::requestStageBox(int passedStages, int openedBefore) {
  _service->requestStageBox(Value::map({{"stage", passedStages}, {"opened", openedBefore}}), thenTellOfBoxes());
}

void TeamBattleSystem::requestNotOpenStageBox(int passedStages) {
  _service->requestNotOpenStageBox(Value::map({{"stage", passedStages}}), thenTellOfBoxes());
}

void TeamBattleSystem::requestTeamBox() {
  _service->requestTeamBox(onSuccess([this](const Value& data) {
    apply(data);
    dispatch(Event(EVT_TB_UPDATEDATA_SUCC));
    _developSystem->showRewards(data["rewards"]);
  }));
}

// The answer only serves to show the rewards. The album entry keeps its status until `syncCollect`
// gets newer data.
void TeamBattleSystem::requestCollectReward(const std::string& collectId) {
  _service->requestCollectReward(Value::map({{"collectId", collectId}}), onSuccess([this](const Value& data) {
                                   _developSystem->showRewards(data["rewards"]);
                                 }));
}

// The flag is cleared as it is read, so the player sees the tip about the reset once.
void TeamBattleSystem::goBackWith(Value data) {
  if (std::exchange(_hasNewsOfReset, false)) data.set("showTips", "TeamBattle_Tip19");
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, ChallengeHub::getWayBack("teamBattleView", std::move(data))));
}

// True means that the entry is unlocked and the request is on its way, not that the view is open.
// The view opens when the answer has come, with the model filled.
bool TeamBattleSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  if (!ChallengeHub::checkUnlocked(*this, "TeamBattle_System")) return false;
  requestMainInfo([=, this](const Value&) { ChallengeHub::open(*this, "teamBattleView", data, gotoView); });
  return true;
}

// Either of two things is enough: an album reward waiting to be fetched, or stages left in the
// run. The second counts only once the glance for the team battle is set. `describeEntry` marks
// its entry for the first alone.
bool TeamBattleSystem::hasRedPoint() {
  const bool isKnown = _customData->getGameGlanceByTag(GameGlanceType::kTeamBattle);
  return isCollectRewardToGet() || (isKnown && _model.getTeamBattleCount() < TeamBattleRules::getRunLength());
}

void TeamBattleSystem::describeEntry(std::string_view, EntryState& state) {
  state.hasRedPoint = isCollectRewardToGet();
  state.status = Strings::get("TeamBattle_Status",
                              {{"passed", _model.getTeamBattleCount()}, {"all", TeamBattleRules::getRunLength()}});
}

// The part "extra.teamBattleCount" is a bare number, while album data come under `collect`. Either
// part may be the first to arrive, so the album is built here when its page list is still empty.
// That also keeps `initCollect` to one run, and puts it before `syncCollect`, which updates
// existing entries only.
void TeamBattleSystem::syncDiff(std::string_view part, const Value& data) {
  if (part == "extra.teamBattleCount") _model.setTeamBattleCount(data.asInt32());
  // The album isn't built before the login, which tells which heroes this server shows.
  if (_model.getCollectPageList().empty()) _model.initCollect(*_heroLookups);
  _model.syncCollect(data["collect"]);
}

void TeamBattleSystem::listenPush() {
  _service->listenReset(whileAlive([this](int, const Value&) { onReset(); }));
  _service->listenTeamChange(whileAlive([this](int, const Value& push) {
    apply(push);
    dispatch(Event(EVT_TB_UPDATEDATA_SUCC));
  }));
  // A new call replaces an unanswered one, so only the latest can be accepted.
  _service->listenReceiveInvite(whileAlive([this](int, const Value& push) {
    _call = push;
    dispatch(Event(EVT_TB_CALL_RECEIVED));
  }));
}

// Clears in two steps. `clearPlayerInfo` drops the stage rewards, and the map given to `apply`
// does the rest: having no `teamInfo`, it removes the team and empties the chat room. `passStages`
// must be an explicit 0, because a missing field would keep the old number. The events come last,
// when the model is already reset.
void TeamBattleSystem::onReset() {
  _call = {};
  _hasNewsOfReset = true;
  _model.clearPlayerInfo();
  apply(Value::map({{"tBPTeamInfo", Value::map({{"passStages", 0}, {"chooseFinishReward", TBBoxState::kNotYet}})}}));
  dispatch(Event(EVT_TB_RESET_SUCC));
  dispatch(Event(EVT_REDPOINT_REFRESH));
}
