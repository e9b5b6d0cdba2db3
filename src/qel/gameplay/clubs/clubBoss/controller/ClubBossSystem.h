#pragma once

#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/clubs/clubBoss/model/ClubBoss.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class ClubService;
class ClubSystem;
class DevelopSystem;
class GuideSystem;
class HeroLookups;
struct Response;

// A reward that the player can take, as a line of the list of rewards.
struct ClubBossRewardEntry {
  // The boss's name as a text key, and two lines of text.
  std::string enemyName, rewardDesT, rewardDesB;
  std::string rewardId;
  // True if the boss has fallen.
  bool pass = false;
  std::string pointHead;
  // The boss's place in the chain, from 1. Only `getAllReward` sets it.
  int level = 0;
};

// The chain of bosses that a club fights together. The server decides which boss is the present one, and tells all
// members when it has fallen. Callbacks run on success only.
class ClubBossSystem : public Actor, public EntryKeeper {
 public:
  using Done = Callback<void()>;
  using Answered = Callback<void(const Value& data)>;
  // A condition for entering: whether it is met, and the level or the hours that it asks for.
  struct Gate {
    bool isPassed;
    int needed;
  };

  // The conditions for entering: the feature is unlocked, the club has the level, and the player has been a member long
  // enough. The hours in which the boss can be fought aren't one of them.
  bool tryEnter(const Value& data = {}, const Callback<void(Value)>& gotoView = {}) override;
  // True if the feature is unlocked, the club has the level, and the player has been a member long enough.
  bool isUiLock() const { return isUnlock() && getLevelOpenSta().isPassed && getOverTimeSta().isPassed; }
  SystemKeeper::Unlock isUnlock() const { return _systemKeeper->isUnlock("ClubStage_System"); }
  Gate getLevelOpenSta() const;
  Gate getOverTimeSta() const;

  // True during the hours in which the boss can be fought. `getTimeOpenSta` also tells the player if it is closed.
  bool getTimeOpenSta() const;
  static bool checkTimeOpenStatus();
  static bool getChallengeOpenState() { return checkTimeOpenStatus(); }
  // True if the club's level, the player's time in the club and the hour allow a fight.
  bool openCondition() const {
    return getLevelOpenSta().isPassed && getOverTimeSta().isPassed && checkTimeOpenStatus();
  }
  // Returns a time of day of the server as it is in the player's time zone.
  static std::string getRealShowTimeStr(std::string_view clock);

  // The chain and its rewards.
  const std::vector<std::string>& getClubBossPoint() const;
  bool hasChallengePoint() const { return !getChallengePoint().id.empty(); }
  const ClubBoss::Point& getChallengePoint() const { return _clubBoss.getCurrPoint(); }
  // Returns the rewards that the player can take at a boss, or std::nullopt if the club hasn't reached it.
  std::optional<std::vector<ClubBossRewardEntry>> getPointReward(const std::string& pointId) const;
  std::vector<ClubBossRewardEntry> getAllReward() const;
  // Returns the column of "ClubStagePoint" with the reward that the player gets for the boss's fall: "FirstReward", or
  // "NormalReward" if the player has had that.
  const char* getPassRewardColumn(std::string_view pointId) const;

  // Red points.
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  bool getRedPointSta() const;
  bool getRedPointStatusOfChallengeBtn() const;
  bool getChallengeState() const { return openCondition() && getRedPointStatusOfChallengeBtn(); }
  bool isVisibleCondition() const;
  // True if the player can fight and hasn't yet done so today.
  bool getTodayChallenged() const { return openCondition() && getDailyCount() <= 0 && hasChallengePoint(); }
  bool challengeTimeLessThanSpecified() const;

  // Returns whether all heroes of the player have fought today, and how many have.
  std::pair<bool, size_t> getAllHeroInvolve() const;
  // Makes the boss team the active one. Returns true if it is empty.
  bool isCanEmbattle() const;

  const ClubBoss& getClubBoss() const { return _clubBoss; }
  int64_t getChallengeTimes() const { return _clubBoss.getChallengeTimes().value; }
  int64_t getDailyCount() const { return _clubBoss.getDailyCount(); }
  int64_t getLikeTimes() const { return _clubBoss.getLikeTimes(); }
  const ClubBoss::Ids& getLikedIds() const { return _clubBoss.getLikedIds(); }
  const ClubBoss::Ids& getJoinHeros() const { return _clubBoss.getJoinHeros(); }
  const ClubBoss::Ids& getRewardTaken() const { return _clubBoss.getRewardTaken(); }
  const ClubBoss::Ids& getFirstPassRewardTaken() const { return _clubBoss.getFirstPassRewardTaken(); }
  const ClubBoss::Ids& getPassedPoints() const { return _clubBoss.getPassedPoints(); }
  const auto& getMyAttBossRankData() const { return _clubBoss.getPkInfo().getSelfPkInfo().getTopPlayers(); }
  const auto& getEnemyAttBossRankData() const { return _clubBoss.getPkInfo().getRivalPkInfo().getTopPlayers(); }

  void sync(const Value& data);
  void refreshCurHpPct(std::string_view pointId, int64_t hpPct);

  void requestEnter(Done callback = {});
  // Calls back with {`pointId`, `hpPct`}. If another member has brought the boss down, the club's new data is there by
  // then.
  void requestPointInfo(const std::string& pointId, Answered callback);
  // Call back with {`reward`}. What the player has taken is up to date by then. `index` counts from 1.
  void requestPointProgressRewardInfo(const std::string& pointId, int index, Answered callback);
  void requestTakePassReward(const std::string& pointId, Answered callback);
  void requestOneKeyTakeReward(Answered callback);
  // Call back with {`list`}. The members' progress also has `limit`, the number of fights a day, and the leaderboards
  // have `own`, the row of the player or their club.
  void requestGetMembersProgress(Answered callback, int onlyNotFinish = 0);
  void requestDamageRank(const std::string& pointId, Answered callback, int64_t begin = 1, int64_t end = 10);
  void requestPointPassRank(const std::string& pointId, Answered callback, int64_t begin = 1, int64_t end = 10);
  // Gives a like to a member of the player's club or of its rival, and calls back with {`rewards`}.
  void requestAddLikeNum(const std::string& rid, const std::string& clubId, Answered callback);
  // Lets the server choose the team.
  void requestAutoEmbattle(std::string_view teamType, Done callback = {});

  // Begin a battle, or let the server fight it at once. If the server refuses the team,
  // `EVT_CLUBBOSS_OPEN_BATTLETEAM_SUCC` is dispatched. `onKilled` is called if the boss has already fallen.
  void requestBeginFight(const std::string& pointId, Done onStarted, Done onKilled);
  void requestOneKeyClubBossFight(const std::string& pointId);
  // Opens the boss's screen with the club's new data, or the home screen if the server refuses.
  void requireSwitchToClubBossView(const std::string& pointId);

  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  void syncLogin(std::string_view part, const Value& data) override;
  void listenPush() override;

 protected:
  void userInject() override;

 private:
  void tell(const std::string& tip) const;
  void forgetWithoutClub();
  void fetchState();
  void takeState(const Value& data);
  Callback<void(const Response&)> takeRewardsThen(Answered callback);

  void enterBattle(const std::string& pointId, const Response& response);
  void requestEndFight(const Value& params, Callback<void(const Response&)> answered);
  void showFightEnd(const std::string& pointId, const Value& data);
  void alertThen(std::string_view contentKey, Done onClosed);
  void goHome();
  void reopenPointDetail();

  Inject<ClubService> _service{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Inject<ClubSystem> _clubSystem{this};
  Inject<GuideSystem> _guideSystem{this};

  ClubBoss _clubBoss;
  mutable std::vector<std::string> _chain;
  // The boss whose popup opens when the player is back from the fight; "" for none.
  std::string _pointToReopen;
};
