/*
 * Decides whether the player may enter and fight the club boss, works out the rewards to take and
 * the red points, and keeps `_clubBoss` in step with the server. Complete data replace that state
 * at login and after `requestBossEnter`, while pushes and other answers change just the fields
 * that they carry. Gates, rewards and red points are computed anew from the state and the config
 * tables at every call; the chain of boss ids is kept after its first use.
 */
#include "qel/gameplay/clubs/clubBoss/controller/ClubBossSystem.h"

#include "foundation/TimeUtil.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/service/ClubService.h"
#include "qel/gameplay/clubs/clubBoss/ClubBossEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/lobby/guide/controller/GuideSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/club/ClubBossRules.h"
#include "qel/utils/toast/ToastEvent.h"

void ClubBossSystem::userInject() {
  _guideSystem->registerCondition("guide_clubBoss_open", whileAlive([this] { return isUiLock(); }));
  // Entering a club fetches its data, and leaving one drops them. Otherwise the red points would
  // go on showing the state of the former club.
  mapEventListener(EVT_CLUB_SYNCHRONIZED, &ClubBossSystem::forgetWithoutClub);
  mapEventListener(EVT_CLUB_ENTER_SUCC, &ClubBossSystem::fetchState);
  mapEventListener(EVT_SCENE_ENTERED, &ClubBossSystem::reopenPointDetail);
}

void ClubBossSystem::tell(const std::string& tip) const { dispatch(ShowTipEvent(tip, {.duration = 0.2f})); }

// Tells the player about the first condition that fails, in the order unlock, club level, time in
// the club. Returning true means that the request is on its way: the view opens when the answer
// has come, so it starts with new data.
bool ClubBossSystem::tryEnter(const Value&, const Callback<void(Value)>&) {
  if (const SystemKeeper::Unlock unlock = isUnlock(); !unlock) {
    tell(unlock.tip);
  } else if (const Gate level = getLevelOpenSta(); !level.isPassed) {
    tell(Strings::get("Club_Boss_UI52", {{"level", level.needed}}));
  } else if (!getOverTimeSta().isPassed) {
    tell(Strings::get("Club_Boss_UI54"));
  } else {
    requestEnter([this] {
      dispatch(ViewEvent(EVT_PUSH_VIEW, "ClubBossView"));
      dispatch(Event(EVT_CLUB_PUSHREDPOINT_SUCC));
    });
    return true;
  }
  return false;
}

// The first boss of the chain sets the level for the whole feature. If its `OpenLevel` is 5, a
// club of level 4 gives {false, 5}, and `tryEnter` puts the 5 into its tip.
ClubBossSystem::Gate ClubBossSystem::getLevelOpenSta() const {
  const int level =
      ConfigReader::requireRecordById("ClubStagePoint", getClubBossPoint().front())["OpenLevel"].asInt32();
  return {_clubSystem->getLevel() >= level, level};
}

// Measures by the server's time, so a wrong clock on the device makes no difference.
ClubBossSystem::Gate ClubBossSystem::getOverTimeSta() const {
  const ClubBasisInfo* info = _clubSystem->getClubInfoOj();
  return {ClubBossRules::hasSettledIn(GameServerAgent::remoteTimestamp(), info->getLastJoinTime(),
                                      info->getJoinedClubCount()),
          ClubBossRules::kHoursToSettleIn};
}

bool ClubBossSystem::getTimeOpenSta() const {
  if (checkTimeOpenStatus()) return true;
  const Value& window = ConfigReader::getConfigValue("ClubBossOpenTime");
  // On an open day the tip names the hours, converted to the player's time zone. On other days the
  // hours would mislead, so another text is shown.
  tell(ClubBossRules::isOpenDay(GameServerAgent::remoteTimestamp())
           ? Strings::get("Club_Boss_UI51", {{"time1", getRealShowTimeStr(window[0].text())},
                                             {"time2", getRealShowTimeStr(window[1].text())}})
           : Strings::get("Club_Boss_UI50"));
  return false;
}

bool ClubBossSystem::checkTimeOpenStatus() { return ClubBossRules::isOpen(GameServerAgent::remoteTimestamp()); }

// Goes through a timestamp of today: with a server at UTC+8 and a player at UTC, 20:00 becomes
// "12:00:00". The seconds are fixed in the format.
std::string ClubBossSystem::getRealShowTimeStr(std::string_view clock) {
  return TimeUtil::localDate("%H:%M:00", ClubBossRules::getTimeToday(GameServerAgent::remoteTimestamp(), clock));
}

// Built on first use, which is why `_chain` is mutable. It isn't changed after that, so the
// returned reference stays valid as long as the system.
const std::vector<std::string>& ClubBossSystem::getClubBossPoint() const {
  if (_chain.empty()) _chain = ClubBossRules::makeChain();
  return _chain;
}

const char* ClubBossSystem::getPassRewardColumn(std::string_view pointId) const {
  return getFirstPassRewardTaken().contains(pointId) ? "NormalReward" : "FirstReward";
}

std::optional<std::vector<ClubBossRewardEntry>> ClubBossSystem::getPointReward(const std::string& pointId) const {
  const bool isPassed = getPassedPoints().contains(pointId);
  const ClubBoss::Point& current = getChallengePoint();
  // Tests whether the health is known, not whether it is above 0. This also guarantees that
  // `*current.hpPct` below has a value whenever it is read.
  if (pointId.empty() || !(isPassed || (current.id == pointId && current.hpPct))) return {};

  const Value& point = ConfigReader::getRecordById("ClubStagePoint", pointId);
  std::vector<ClubBossRewardEntry> entries;
  const auto addUnlessTaken = [&](const std::string& key, const Value& rewardId, const char* lineKey) {
    if (getRewardTaken().contains(key)) return;
    entries.push_back({point["EnemyName"].asText(), Strings::get(lineKey), Strings::get("Club_Boss_UI29"),
                       rewardId.asText(), isPassed, point["PointHead"].asText()});
  };
  if (isPassed)
    addUnlessTaken(pointId, point[getPassRewardColumn(pointId)],
                   getFirstPassRewardTaken().contains(pointId) ? "Club_Boss_UI28" : "Club_Boss_UI66");
  // The tables count from 0 and the reward keys from 1, so `ProgressReward[0]` belongs to the key
  // with 1. For a fallen boss the health isn't compared, since `current` may be another boss by
  // then.
  for (size_t index = 0; index < point["ProgressReward"].size(); ++index)
    if (isPassed || ClubBossRules::isBeyond(point["ProgressPoint"][index].asNumber(), *current.hpPct))
      addUnlessTaken(ClubBossRules::getProgressKey(pointId, index + 1), point["ProgressReward"][index],
                     "Club_Boss_UI45");
  return entries;
}

// An empty list and std::nullopt differ here: a boss with everything taken still counts as a
// level, while an unreached one ends the walk. If the first boss has nothing left, the second has
// two rewards and the third is unreached, the result is two entries of level 2.
std::vector<ClubBossRewardEntry> ClubBossSystem::getAllReward() const {
  std::vector<ClubBossRewardEntry> all;
  int level = 0;
  for (const std::string& pointId : getClubBossPoint()) {
    const auto entries = getPointReward(pointId);
    if (!entries) break;
    ++level;
    for (const ClubBossRewardEntry& entry : *entries) all.emplace_back(entry).level = level;
  }
  return all;
}

bool ClubBossSystem::hasRedPoint() { return getRedPointSta() || getChallengeState(); }

// Lights up for rewards alone, whereas `hasRedPoint` also counts a fight that is still possible.
void ClubBossSystem::describeEntry(std::string_view, EntryState& state) { state.hasRedPoint = getRedPointSta(); }

bool ClubBossSystem::getRedPointSta() const {
  return getLevelOpenSta().isPassed && getOverTimeSta().isPassed && !getAllReward().empty();
}

// Leaves out the opening hours, which `getChallengeState` adds.
bool ClubBossSystem::getRedPointStatusOfChallengeBtn() const {
  return !getAllHeroInvolve().first && challengeTimeLessThanSpecified() && hasChallengePoint() &&
         !getPassedPoints().contains(getChallengePoint().id);
}

bool ClubBossSystem::isVisibleCondition() const {
  return openCondition() && _clubBoss.getRedPointHide() == 0 &&
         ConfigReader::getConfigValue("ClubBossDailyTimesShow").asInt() <= getChallengeTimes() &&
         _clubSystem->getHasJoinClub() && hasChallengePoint();
}

bool ClubBossSystem::challengeTimeLessThanSpecified() const {
  return getDailyCount() < ConfigReader::getConfigValue("Club_Number_Red").asInt();
}

// Compares numbers, not ids. With 30 heroes owned and 28 used it returns {false, 28}. The `<=`
// keeps it true if more heroes have fought than the player now owns.
std::pair<bool, size_t> ClubBossSystem::getAllHeroInvolve() const {
  return {_heroLookups->getOwnHeroIds().size() <= getJoinHeros().size(), getJoinHeros().size()};
}

// A missing team counts as empty.
bool ClubBossSystem::isCanEmbattle() const {
  const Team* team = _developSystem->getTeamBook()->activeTeam(TeamType::kClubBoss);
  return !team || team->getMemberHeroes(1).empty();
}

void ClubBossSystem::sync(const Value& data) {
  _clubBoss.sync(data);
  dispatch(Event(EVT_CLUB_PUSHREDPOINT_SUCC));
}

// Ignores news about another boss and an unchanged value, which spares the listeners a refresh.
// Health that is still unknown differs from any number, so the first value gets through. The "hp"
// in the event sets it apart from the one for complete data, whose map is empty.
void ClubBossSystem::refreshCurHpPct(std::string_view pointId, int64_t hpPct) {
  if (!hasChallengePoint() || getChallengePoint().id != pointId || getChallengePoint().hpPct == hpPct) return;
  _clubBoss.setHpPct(hpPct);
  dispatch(Event(EVT_CLUBBOSS_GETDATA_SUCC, Value::map({{"typeStr", "hp"}})));
}

// Asks the server instead of resetting the data here, since the player may already have fought on the new day.
void ClubBossSystem::doReset(std::string_view, const Value&, const Value&) { fetchState(); }

void ClubBossSystem::syncLogin(std::string_view, const Value& data) { _clubBoss.initSync(data); }

void ClubBossSystem::listenPush() {
  _service->addPushHandler(ClubBossRules::kPush, whileAlive([this](int, const Value& push) {
                             // Without `currPoint` the game doesn't know what the player has taken, and the push alone
                             // would promise too many rewards.
                             if (hasChallengePoint()) sync(push["boss"]);
                           }));
}

// Requests the same data as the login brings, for the red points.
void ClubBossSystem::fetchState() {
  // `isUiLock` is true when the player may enter, so nothing is requested for a player who can't.
  if (isUiLock()) _service->requestBossEnter({}, false, onSuccess(bind(&ClubBossSystem::takeState)));
}

// Runs whenever the club is synchronized, hence the check. The cleared state has no present boss,
// which also makes `listenPush` ignore pushes.
void ClubBossSystem::forgetWithoutClub() {
  if (!_clubSystem->getHasJoinClub()) _clubBoss = {};
}
