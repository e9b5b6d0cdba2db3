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

// A line of the rewards that can be taken.
struct ClubBossRewardEntry {
  // A text key; two lines of words.
  std::string enemyName, rewardDesT, rewardDesB;
  std::string rewardId;
  // Of a point that is passed.
  bool pass = false;
  std::string pointHead;
  // The point's place in the chain, from 1.
  int level = 0;
};

// The chain of bosses that a club fights together. The server chooses the current point; the model learns of a new one
// from the next enter request. Callbacks run on success only.
class ClubBossSystem : public Actor, public EntryKeeper {
 public:
  using Done = Callback<void()>;
  using Answered = Callback<void(const Value& data)>;
  // A gate, and the number that it asks for.
  struct Gate {
    bool isPassed;
    int needed;
  };

  // Gates. The open window isn't one of them.
  bool tryEnter(const Value& data = {}, const Callback<void(Value)>& gotoView = {}) override;
  // True when all three are passed.
  bool isUiLock() const { return isUnlock() && getLevelOpenSta().isPassed && getOverTimeSta().isPassed; }
  SystemKeeper::Unlock isUnlock() const { return _systemKeeper->isUnlock("ClubStage_System"); }
  Gate getLevelOpenSta() const;
  Gate getOverTimeSta() const;

  // The open window. The first tells the player when it is closed.
  bool getTimeOpenSta() const;
  static bool checkTimeOpenStatus();
  static bool getChallengeOpenState() { return checkTimeOpenStatus(); }
  bool openCondition() const {
    return getLevelOpenSta().isPassed && getOverTimeSta().isPassed && checkTimeOpenStatus();
  }
  // A time of day of the server, in the player's own zone.
  static std::string getRealShowTimeStr(std::string_view clock);

  // The chain and its rewards.
  const std::vector<std::string>& getClubBossPoint() const;
  bool hasChallengePoint() const { return !getChallengePoint().id.empty(); }
  const ClubBoss::Point& getChallengePoint() const { return _clubBoss.getCurrPoint(); }
  // Nothing for a point that the club hasn't reached.
  std::optional<std::vector<ClubBossRewardEntry>> getPointReward(const std::string& pointId) const;
  std::vector<ClubBossRewardEntry> getAllReward() const;
  // "FirstReward" or "NormalReward": the column of what passing it gives him.
  const char* getPassRewardColumn(std::string_view pointId) const;

  // Red points.
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  bool getRedPointSta() const;
  bool getRedPointStatusOfChallengeBtn() const;
  bool getChallengeState() const { return openCondition() && getRedPointStatusOfChallengeBtn(); }
  bool isVisibleCondition() const;
  // True while he has yet to fight today.
  bool getTodayChallenged() const { return openCondition() && getDailyCount() <= 0 && hasChallengePoint(); }
  bool challengeTimeLessThanSpecified() const;

  // Whether all his heroes have fought today, and how many have.
  std::pair<bool, size_t> getAllHeroInvolve() const;
  // Makes the boss team the active one. True when it is empty.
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
  // {`pointId`, `hpPct`}. When the boss has fallen to another member, the model has the club's new state by then.
  void requestPointInfo(const std::string& pointId, Answered callback);
  // These three answer with `reward`; the maps of what is taken are up to date by then. `index` from 1.
  void requestPointProgressRewardInfo(const std::string& pointId, int index, Answered callback);
  void requestTakePassReward(const std::string& pointId, Answered callback);
  void requestOneKeyTakeReward(Answered callback);
  // {`list`}; the ranks also with `own`.
  void requestGetMembersProgress(Answered callback, int onlyNotFinish = 0);
  void requestDamageRank(const std::string& pointId, Answered callback, int64_t begin = 1, int64_t end = 10);
  void requestPointPassRank(const std::string& pointId, Answered callback, int64_t begin = 1, int64_t end = 10);
  void requestAddLikeNum(const std::string& rid, const std::string& clubId, Answered callback);
  void requestAutoEmbattle(std::string_view teamType, Done callback = {});

  // The battle. A refused team is told by EVT_CLUBBOSS_OPEN_BATTLETEAM_SUCC.
  void requestBeginFight(const std::string& pointId, Done onStarted, Done onKilled);
  void requestOneKeyClubBossFight(const std::string& pointId);
  // To the boss's screen with the club's new state; home when the server lets him in no more.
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
  // Whose detail opens once the main scene is back.
  std::string _pointToReopen;
};
