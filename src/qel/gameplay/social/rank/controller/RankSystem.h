#pragma once

#include <set>

#include "qel/gameplay/social/rank/model/RankModel.h"
#include "qel/gameplay/social/rank/model/SchoolRankRewardRecord.h"
#include "vosk/Actor.h"

class DevelopSystem;
class LuaTableView;
class RankService;
class SystemKeeper;
struct RankBoard;

// Fetches the pages of leaderboards. It also keeps whom the player can worship, and the goals of the school ranking. To
// worship is to honour a leaderboard's first player, once a day and for a reward.
class RankSystem : public Actor {
 public:
  RankModel* getRankModel() { return &_model; }

  // Fetches the rows from place `first` to place `last`, both included, into the model's list. Callbacks run on success
  // only.
  void requestRankData(int rankType, int64_t first, int64_t last, Callback<void()> callback = {});
  void requestSubRankData(int rankType, std::string_view subId, int64_t first, int64_t last,
                          Callback<void()> callback = {});
  // Like `requestSubRankData`, but hands over the page, and calls `onFailure` if there is none.
  void requestPage(int rankType, std::string_view subId, int64_t first, int64_t last,
                   Callback<void(const Value& page)> onPage, Callback<void()> onFailure = {});
  bool isServerDataEnough(int rankType) { return _model.getRankListByType(rankType)->getDataEnough(); }
  // Returns a board for a `RankListWidget`:
  // `bindWidget<RankListWidget>("board")->show(_ranks->makeBoard(kTower, {title}))`.
  RankBoard makeBoard(int rankType, std::vector<std::string> columns, std::string subId = {});

  // Opens the leaderboard screen. `data` is {`tabType`: one of `kTabRankIndex`}.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // Returns the `RankType` of each tab for which the server keeps a leaderboard.
  std::vector<int> getTabs() const;
  // Returns why the tab is locked; "" if it is open.
  std::string getLockTip(int rankType) const;

  // True if the player can still worship the leaderboard's first player today.
  bool hasRedPointByRankType(int rankType);
  void requestWorship(int rankType, Callback<void(const Value& rewards)> callback);
  void synchronizeWorshipNum(const Value& playerWorship);
  // Takes who is first on leaderboards, by `RankType`: a player's rid or a club's id, "" if nobody is ranked.
  void synchronizeHeadPlayerRid(const Value& rankWorships);

  void tryEnterSchoolRank();
  void requestRankRewardInfos(int rankType, Callback<void()> callback);
  const std::vector<SchoolRankRewardRecord>& getRankRewards(int rankType) { return _goals[rankType]; }
  // Collects the reward of a goal. Dispatches EVT_RANK_SCHOOL_REWARD_SUC.
  void requestRankReward(int rankType, const std::string& goalId);
  bool hasSchoolRankRedPointByType(int rankType) const;
  // True if the player hasn't looked at the school ranking today, or can collect the reward of a goal.
  bool hasSchoolRankRedPoint() const;
  std::string getCurTimeStampStr() const;
  static constexpr std::string_view kSchoolRankSeenKey = "rankRedPoint1";

  // Lets the visible rows come in from the right, one after the other.
  static void runRankCellEnterAnim(LuaTableView* table, float distance = 200, float seconds = 0.3f,
                                   Callback<void()> onEnd = {});
  // Like `runRankCellEnterAnim`, but only for the rows from `startIndex` on, which counts from 0.
  static void runCellActionX(LuaTableView* table, int startIndex);

  bool hasRedPoint() override;
  void syncDiff(std::string_view part, const Value& data) override;

 protected:
  void userInject() override;

 private:
  void openWithFirstPage(int rankType, std::string_view viewName, const Value& data);
  void syncReachedGoals(const Value& ids);

  Inject<DevelopSystem> _developSystem{this};
  Inject<RankService> _service{this};
  Inject<SystemKeeper> _systemKeeper{this};
  RankModel _model;
  std::map<int, std::string> _headPlayerRids;
  std::map<int, std::vector<SchoolRankRewardRecord>> _goals;
  std::set<std::string> _reachedGoals, _takenGoals;
};
