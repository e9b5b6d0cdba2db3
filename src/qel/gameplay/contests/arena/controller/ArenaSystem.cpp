#include "qel/gameplay/contests/arena/controller/ArenaSystem.h"

#include "engine/files/UserDefaults.h"
#include "host/Sdk.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/arena/ArenaEvents.h"
#include "qel/gameplay/contests/arena/service/ArenaService.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/gameplay/player/develop/controller/ConsumeSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/playerInfo/PlayerInfoConfig.h"
#include "qel/gameplay/player/playerInfo/controller/PlayerInfoSystem.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/gameplay/shared/battle/ReplayRegistry.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "qel/rules/Purchases.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/utils/toast/ToastEvent.h"
#include "story/StoryDirector.h"
#include "vosk/Injector.h"

namespace {

constexpr int kArenaAsleep = 10715;
// So that the server has turned the phase by the time that the game asks.
constexpr int64_t kLoginGraceSeconds = 10;

std::string getSeenKey(const std::string& reportId) { return "onClickVideo_ReportData" + reportId; }

}  // namespace

void ArenaSystem::syncArenaData(const Value& data) {
  if (data["season"]) _arena.syncSeason(data["season"]);
  if (data["arena"]) _arena.syncArena(data["arena"]);
  if (data["sleep"]) _arena.syncSleep(data["sleep"]);
  _arena.syncChallenge(data);
}

void ArenaSystem::syncDiff(std::string_view part, const Value& data) {
  if (part == "extra.arena") return syncExtraLoginArenaData(data);
  for (const char* key : {"unreceive", "combat"})
    if (data[key]) _arena.syncArena(Value::map({{key, data[key]}}));
  getChallengeRecord().challengeTime = data["freeChallengeTimes"]["value"].asInt(getChallengeTime());
}

void ArenaSystem::syncExtraLoginArenaData(Value data) {
  if (data["arenaBeaten"]) _arena.setArenaBeaten(data["arenaBeaten"].isOn());
  for (const char* key : {"overTime", "startTime", "sleepTime"})
    if (data[key]) data.set(key, data[key].asInt() + kLoginGraceSeconds);
  _arena.syncSeason(data);
}

void ArenaSystem::listenPush() {
  _service->listenPushArenaBeatenRedPoint(whileAlive([this](int, const Value&) {
    _arena.setArenaBeaten(true);
    dispatch(Event(EVT_REDPOINT_REFRESH));
    dispatch(Event(EVT_ARENA_PUSH_NEW_REPORT));
  }));
  getInjector()->getInstance<ReplayRegistry>()->add("ARENA", whileAlive([this](const Value& report) {
                                                      requestReport(report["reportId"].asText(),
                                                                    ArenaBattleFrom::kChatChannel);
                                                    }));
}

void ArenaSystem::doReset(std::string_view resetId, const Value& value, const Value&) {
  ArenaChallengeRecord& record = getChallengeRecord();
  if (resetId == ResetId::kArenaChallengeTimes) record.challengeTime = value.asInt();
  if (resetId == ResetId::kArenaChangeEnemyTimes) record.buyChangeTimes = value.asInt();
  if (resetId == ResetId::kArenaBuyChallengeTimes) record.buyChallengeTimes = value.asInt();
  if (resetId == ResetId::kArenaWorshipCount) dispatch(Event(EVT_RESET_WORKSHIP_DONE));
}

bool ArenaSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  requestArenaData(0, [this, data = Value(data).set("isLoaded", true), gotoView] {
    if (gotoView) return gotoView(data);
    dispatch(ViewEvent(EVT_PUSH_VIEW, "ArenaView", {}, data));
  });
  return true;
}

void ArenaSystem::arenaToRecruit(const Value& data, const Callback<void(Value)>& gotoView) {
  getInjector()->getInstance<RecruitSystem>()->tryEnter(data, gotoView);
}

void ArenaSystem::checkResponseCode(int code) {
  if (code == kArenaAsleep) dispatch(Event(EVT_ARENA_REFRESHARENABYERROR));
}

ResponseCallback ArenaSystem::whenSynced(Callback<void(const Value&)> then, Callback<void(int)> onRefused) {
  return whileAlive([=, this](const Response& response) {
    if (response.isSuccess()) {
      syncArenaData(response.data);
      then(response.data);
      dispatch(Event(EVT_REDPOINT_REFRESH));
      return;
    }
    if (onRefused) onRefused(response.resCode);
    checkResponseCode(response.resCode);
  });
}

bool ArenaSystem::hasRedPoint() {
  return _arena.getCurState() != ArenaState::kSleep && (_arena.hasUnreceive() || hasRedPointForChallenge());
}

bool ArenaSystem::hasRedPointForChallenge() {
  return getChallengeTime() > 0 && _developSystem->getGameGlanceByTag(GameGlanceType::kArenaChallenge);
}

void ArenaSystem::describeEntry(std::string_view, EntryState& state) {
  state.isResting = _arena.getCurState() == ArenaState::kSleep;
  state.hasRedPoint = !state.isResting && _arena.hasUnreceive();
  state.status = Strings::get(state.isResting ? "Arena_NextSeasonIn" : "Arena_EndsIn", {{"time", "${time}"}});
  state.endsAt = state.isResting ? _arena.getCurOverTime() : _arena.getCurSleepTime();
}

bool ArenaSystem::getReportRedPointFlag(const std::string& reportId) const {
  return _customData->getValue(PrefixType::kGlobal, getSeenKey(reportId)).isOn();
}

void ArenaSystem::setReportRedPointFlag(const std::string& reportId) {
  _reportRedPointCache.insert(reportId);
  _customData->setValue(PrefixType::kGlobal, getSeenKey(reportId), true, true);
}

void ArenaSystem::markAllReportsSeen() {
  _arena.setArenaBeaten(false);
  _reportRedPointCache.clear();
  dispatch(Event(EVT_REDPOINT_REFRESH));
  Value flags;
  for (const ArenaReportRecord& report : _arena.getArenaReport().getList(ArenaReportType::kMyReport))
    flags.set(getSeenKey(report.reportId), true);
  if (flags) _customData->setValues(PrefixType::kGlobal, flags);
}

int64_t ArenaSystem::getTicketCount() const { return _developSystem->getBagSystem()->getItemCount(kTicketId); }

int64_t ArenaSystem::getBuyChallengeCost(int64_t curTimes, int64_t buyTimes) const {
  return Purchases::getPrice("Arena_BuyNumConsumption", curTimes, buyTimes);
}

int64_t ArenaSystem::getRefreshEnemyCost() {
  return Purchases::getPrice("Arena_ChangeEnemy_Cost", getChallengeRecord().buyChangeTimes);
}

int64_t ArenaSystem::getRetainTime(const ArenaOppoRecord& record) const {
  return record.retainTimeSum +
         (record.lastRetainTime > 0 ? GameServerAgent::remoteTimestamp() - record.lastRetainTime : 0);
}

bool ArenaSystem::checkHeroIsWorshiped(const std::string& rid) const {
  return std::ranges::count(_arena.getWorships().items(), Value(rid)) > 0;
}

int64_t ArenaSystem::getWorshipMaxTimes() const {
  return ConfigReader::getConfigValue("Arena_WorshipAssistTimes").asInt(3);
}

std::string ArenaSystem::getAwardBubbleRewardId() const {
  for (const Value& id : ConfigReader::getConfigValue("Arena_RankReward_Bubble").items())
    for (const ArenaRewardRecord& record : _arena.getArenaReward().getList(ArenaRewardType::kRank))
      if (record.reward == id.text() && record.status == ArenaRewardStatus::kFinishNotGet) return record.reward;
  return {};
}

std::optional<int64_t> ArenaSystem::getShowNextBubbleLevel() const {
  const double rate = ConfigReader::getConfigValue("Arena_ShowNextLevelBubble_Rate").asNumber(0.5);
  const auto& rewards = _arena.getArenaReward().getList(ArenaRewardType::kRank);
  for (size_t i = 1; i < rewards.size(); ++i) {
    const int64_t climb = _arena.getCurRank() - rewards[i].threshold,
                  gap = rewards[i - 1].threshold - rewards[i].threshold;
    if (rewards[i].status != ArenaRewardStatus::kGet && climb > 0 && double(climb) < rate * double(gap)) return climb;
  }
  return {};
}

Value ArenaSystem::adjustRewards(const Value& rewards) const {
  Value adjusted = Value::list();
  for (const Value& reward : rewards.items()) {
    const ConsumeSystem::Amount amount{reward["code"].text(), reward["amount"].asInt()};
    adjusted.add(Value(reward).set("amount", _developSystem->getConsumeSystem()->getArenaScoreProduce(amount)));
  }
  return adjusted;
}

const HeroBuffActivity* ArenaSystem::findHeroBuff() const {
  return _activitySystem->getHeroBuffActivityByEvn(GameEnvType::kArena);
}

bool ArenaSystem::isOwn(const std::string& rid) const { return rid == _developSystem->getPlayer()->getRid(); }

Value ArenaSystem::describeSeason() const {
  return Value::map({{"seasonId", _arena.getCurId()}, {"seasonConfigId", _arena.getCurSeasonType()}});
}

void ArenaSystem::showPlayer(const std::string& rid) {
  _playerInfoSystem->tryEnterInfoView(PlayerInfoShowEvn::kArena, rid, describeSeason());
}

int64_t ArenaSystem::getCanGetDiamondRewardCounts(int64_t rank) const {
  int64_t diamonds = 0;
  for (const ArenaRewardRecord& record : _arena.getArenaReward().getList(ArenaRewardType::kRank)) {
    if (record.threshold < rank || record.status == ArenaRewardStatus::kGet) continue;
    const Value rewards = adjustRewards(record.getContent());
    for (const Value& reward : rewards.items())
      if (reward["code"] == "IR_Diamond") diamonds += reward["amount"].asInt();
  }
  return diamonds;
}

std::string ArenaSystem::getDiamondTipKey() const {
  return "rankDimondReardTip" + _developSystem->getPlayer()->getRid();
}

bool ArenaSystem::isInFirstWeek() const {
  return GameServerAgent::remoteTimestamp() - _developSystem->getPlayer()->getCreateTime() / 1000 < 7 * 86400;
}

bool ArenaSystem::isShowRankDimondRewardTip() const {
  return isInFirstWeek() && UserDefaults::getInt(getDiamondTipKey()) != GameServerAgent::remoteTimestamp() / 86400;
}

bool ArenaSystem::hasDimondBubbleTip() {
  const std::string key = "hasDimondBubbleTip" + _developSystem->getPlayer()->getRid();
  if (!isInFirstWeek() || UserDefaults::getInt(key) != 0) return false;
  UserDefaults::setInt(key, 1);
  return true;
}

void ArenaSystem::saveGetReawardTipState() {
  UserDefaults::setInt(getDiamondTipKey(), GameServerAgent::remoteTimestamp() / 86400);
}

void ArenaSystem::saveGuideStep(const char* name) {
  getInjector()->getInstance<story::StoryDirector>()->getGuideAgent().saveGuideStep(name);
}

void ArenaSystem::trackFirstChallenge() {
  const auto sdk = getInjector()->getInstance<Sdk>();
  if (!sdk || _customData->getValue(PrefixType::kGlobal, "track_first_pvp").isOn()) return;
  const Player& player = *_developSystem->getPlayer();
  sdk->trackEvent(TrackEvent_Type::kPVP,
                  Value::map({{"username", player.getNickName()}, {"vip", player.getVipLevel()}}));
  _customData->setValue(PrefixType::kGlobal, "track_first_pvp", true, true);
}
