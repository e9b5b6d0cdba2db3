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

// Fetches the pages of any leaderboard, and knows of worship and the goals of the school ranking.
class RankSystem : public Actor {
 public:
  RankModel* getRankModel() { return &_model; }

  // The places `first` to `last`, both included, join the list. Callbacks run on success only.
  void requestRankData(int rankType, int64_t first, int64_t last, Callback<void()> callback = {});
  void requestSubRankData(int rankType, std::string_view subId, int64_t first, int64_t last,
                          Callback<void()> callback = {});
  // The same, for whoever must also hear of a failure.
  void requestPage(int rankType, std::string_view subId, int64_t first, int64_t last,
                   Callback<void(const Value& page)> onPage, Callback<void()> onFailure = {});
  bool isServerDataEnough(int rankType) { return _model.getRankListByType(rankType)->getDataEnough(); }
  // For the shared leaderboard list: `bindWidget<RankListWidget>("board")->show(_ranks->makeBoard(kTower, {title}))`.
  RankBoard makeBoard(int rankType, std::vector<std::string> columns, std::string subId = {});

  // Opens the leaderboard screen: {`tabType`: one of `kTabRankIndex`}.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // Those of its tabs that the server keeps a board for.
  std::vector<int> getTabs() const;
  // Empty when the tab is open.
  std::string getLockTip(int rankType) const;

  // The player may still worship the first player.
  bool hasRedPointByRankType(int rankType);
  void requestWorship(int rankType, Callback<void(const Value& rewards)> callback);
  void synchronizeWorshipNum(const Value& playerWorship);
  // Board to the rid of its first player; "" while it has none.
  void synchronizeHeadPlayerRid(const Value& rankWorships);

  void tryEnterSchoolRank();
  void requestRankRewardInfos(int rankType, Callback<void()> callback);
  const std::vector<SchoolRankRewardRecord>& getRankRewards(int rankType) { return _goals[rankType]; }
  // Tells by EVT_RANK_SCHOOL_REWARD_SUC.
  void requestRankReward(int rankType, const std::string& goalId);
  bool hasSchoolRankRedPointByType(int rankType) const;
  // He hasn't looked today, or a goal can be collected.
  bool hasSchoolRankRedPoint() const;
  std::string getCurTimeStampStr() const;
  static constexpr std::string_view kSchoolRankSeenKey = "rankRedPoint1";

  // The rows in sight come in from the right, one after the other.
  static void runRankCellEnterAnim(LuaTableView* table, float distance = 200, float seconds = 0.3f,
                                   Callback<void()> onEnd = {});
  // The same from that row on; below 0 for all.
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
