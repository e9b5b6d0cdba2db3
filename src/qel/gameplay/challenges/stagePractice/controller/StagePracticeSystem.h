#pragma once

#include <vector>

#include "qel/gameplay/challenges/stagePractice/model/StagePracticePoint.h"
#include "qel/gameplay/challenges/stagePractice/model/StagePracticeRankList.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class BattleRoad;
class CustomDataSystem;
class DevelopSystem;
class StagePracticeService;
struct BattlePlan;

// Lessons that teach the battle's rules and puzzles that ask for the right team, all with lent heroes.
class StagePracticeSystem : public Actor, public EntryKeeper {
 public:
  struct Stars {
    int64_t won = 0, all = 0;
  };

  // Map by map.
  const std::vector<StagePracticePoint>& getPoints() const { return _points; }
  // For an id that none has: the last one that is open.
  const StagePracticePoint& getPoint(std::string_view pointId) const;
  // Without a map: of all.
  Stars countStars(std::string_view mapId = {}) const;
  bool isMapRewardTaken(std::string_view mapId) const { return _mapRewards.has(mapId); }
  bool hasRewardToTake(std::string_view mapId) const;
  static std::string describeGuidance(const StagePracticePoint& point);
  static std::string describeTime(int64_t milliseconds);

  // Its hints if they are due; then a lesson's battle, or a puzzle's board.
  void start(const std::string& pointId);
  void requestBattleBefore(const std::string& pointId);
  void requestEmbattle(const std::string& pointId, const Value& team, Callback<void()> callback);
  // `type`: "first" or "star".
  void requestPointReward(const std::string& pointId, std::string_view type);
  void requestMapReward(const std::string& mapId);
  void requestGetMapRank(const std::string& mapId, Callback<void()> callback);
  void showRanks(const std::string& pointId);

  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void syncDel(std::string_view part, const Value& data) override;

 protected:
  void userInject() override;

 private:
  bool takeGuidanceTurn(const StagePracticePoint& point);
  BattlePlan planBattle(const StagePracticePoint& point, const Value& battle);
  void showResult(const BattleRoad& road, const StagePracticePoint& point, const Value& answer);
  void showRewards(const Value& answer);

  Inject<CustomDataSystem> _customData{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<StagePracticeService> _service{this};
  std::vector<StagePracticePoint> _points;
  Value _mapRewards;
  StagePracticeRankList _rankList;
};
