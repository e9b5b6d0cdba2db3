#pragma once

#include <optional>
#include <set>

#include "qel/base/server/Request.h"
#include "qel/gameplay/contests/arena/model/Arena.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class ActivitySystem;
class ArenaService;
class BattleReplay;
class CustomDataSystem;
class DevelopSystem;
class HeroBuffActivity;
class PlayerInfoSystem;
class SystemKeeper;

// Where a replay was opened, which decides what follows it.
enum class ArenaBattleFrom { kArenaChallenge = 1, kArenaReport, kChatChannel, kBattleGuess, kArenaReview };

// A ladder of players' teams, season after season. The server fights; the game replays.
class ArenaSystem : public Actor, public EntryKeeper {
 public:
  static constexpr const char* kTicketId = "IM_ArenaTimes";

  Arena& getArena() { return _arena; }
  ArenaChallengeRecord& getChallengeRecord() { return _arena.getChallengeRecord(); }
  int64_t getChallengeTime() { return getChallengeRecord().challengeTime; }
  int64_t getTicketCount() const;
  int64_t getBuyChallengeCost(int64_t curTimes, int64_t buyTimes = 1) const;
  int64_t getRefreshEnemyCost();
  int64_t getRetainTime(const ArenaOppoRecord& record) const;
  bool checkHeroIsWorshiped(const std::string& rid) const;
  int64_t getWorshipMaxTimes() const;
  // The ranks left to the next rank reward, when it is near.
  std::optional<int64_t> getShowNextBubbleLevel() const;
  // The best rank reward that waits and is worth a bubble; or empty.
  std::string getAwardBubbleRewardId() const;
  // In the rank rewards that reaching this rank would earn.
  int64_t getCanGetDiamondRewardCounts(int64_t rank) const;
  // Once a day, in a player's first week.
  bool isShowRankDimondRewardTip() const;
  void saveGetReawardTipState();
  // True once, in that week.
  bool hasDimondBubbleTip();
  // The rewards after the player's effects.
  Value adjustRewards(const Value& rewards) const;
  const HeroBuffActivity* findHeroBuff() const;
  bool isOwn(const std::string& rid) const;
  // What a player's card is asked for with.
  Value describeSeason() const;
  void showPlayer(const std::string& rid);

  bool hasRedPointForChallenge();
  bool getReportRedPointFlag(const std::string& reportId) const;
  // Also in the cache, where it holds whatever the server says.
  void setReportRedPointFlag(const std::string& reportId);
  const std::set<std::string>& getReportRedPointCache() const { return _reportRedPointCache; }
  void markAllReportsSeen();

  // ArenaActions.cpp. Each tells the screens by its event.
  void requestArenaData(const Value& state, Callback<void()> callFunc, Callback<void()> onRefused = {});
  void requestGetMyRank(Callback<void()> callFunc);
  void requestRefreshPlayer();
  void requestArenaWipe(int64_t rank, Value report);
  void requestArenaWorship(const ArenaOppoRecord& rival);
  void requestBuyChallengeTimes(int64_t buyNum, Callback<void()> callBack);
  void requestChangeDeclare(const std::string& text);
  void requestSetTipState(bool wantsTip);
  void requestOffTip();
  void requestChangePlayerImage(const std::string& headImg);
  void requestGetReward(ArenaRewardType type, int64_t threshold);
  void requestGetAllScoreReward(ArenaRewardType type);
  void requestGetSeasonReward();
  void requestArenaReport(Callback<void()> callFunc);
  void requestGiveThumbsUp(const std::string& reportId);

  // ArenaEmbattle.cpp. Without a type: the teams that defend.
  void tryEnterEmbattle(std::optional<ArenaTeamType> type = {});
  // `record` is the rival's card.
  void tryEnterTripleVersus(const Value& record, Callback<void()> battleFunc);
  // The server deals the teams, and `callback` gets them.
  void requestAutoEmbattle(ArenaTeamType type, Callback<void(const Value& teams)> callback);
  // `team` is {`waves`, `sub`}; `index` counts from 0. The callback comes whatever the answer.
  using SaveCallback = Callback<void(bool isSaved)>;
  void requestEmbattle(const Value& team, ArenaTeamType type, int index, SaveCallback callback,
                       bool isAutoSave = false);
  void requestEmbattleAll(const Value& teams, ArenaTeamType type, SaveCallback callback = {}, bool isAutoSave = false);
  // Whether a team has room and a hero is left for it.
  bool isArenaCanEmbattle() const;
  std::string getTripleTeamName(size_t number) const;
  // With the lent heroes.
  int64_t getTeamCombat(const Value& team) const;
  // For its icon; of a lent hero too.
  Value describeHero(const std::string& heroId) const;

  // ArenaBattles.cpp
  void requestChallenge(int64_t rank);
  void requestArenaRevenge(const std::string& reportId, ArenaBattleFrom from = ArenaBattleFrom::kArenaReport);
  void requestReport(const std::string& reportId, ArenaBattleFrom from = ArenaBattleFrom::kArenaReport);
  // Replays from that course (from 0) on, passing over those without records; false when none has any.
  bool enterBattle(const Value& courses, ArenaBattleFrom from, const Value& report, size_t index = 0);

  void arenaToRecruit(const Value& data = {}, const Callback<void(Value)>& gotoView = {});
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void listenPush() override;

 private:
  void syncArenaData(const Value& data);
  void syncExtraLoginArenaData(Value data);
  void checkResponseCode(int code);
  // A success first brings its data into the model.
  ResponseCallback whenSynced(Callback<void(const Value& data)> then, Callback<void(int code)> onRefused = {});
  void saveGuideStep(const char* name);
  void trackFirstChallenge();
  std::string getDiamondTipKey() const;
  void showFought(const Value& data, ArenaBattleFrom from);
  void onBattleFinished(BattleReplay& replay, const Value& courses, ArenaBattleFrom from, const Value& report);
  void showResult(const Value& courses, const Value& report);
  Value getWayBack(ArenaBattleFrom from) const;
  bool isInFirstWeek() const;
  Value describeEmbattle(ArenaTeamType type) const;
  ResponseCallback whenSaved(ArenaTeamType type, SaveCallback callback, bool isAutoSave);
  void announceTeams();
  int64_t countFielded(ArenaTeamType type) const;
  int64_t getArenaCanUseHeroCount(ArenaTeamType type) const;
  bool isArenaTripleCanEmbattle(ArenaTeamType type) const;

  Inject<ActivitySystem> _activitySystem{this};
  Inject<ArenaService> _service{this};
  Inject<CustomDataSystem> _customData{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<PlayerInfoSystem> _playerInfoSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Arena _arena;
  std::set<std::string> _reportRedPointCache;
};
