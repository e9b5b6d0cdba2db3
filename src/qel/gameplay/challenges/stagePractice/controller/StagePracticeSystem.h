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

// The practice: lessons that teach the rules of battles, and puzzles that ask for the right team. All heroes are lent.
class StagePracticeSystem : public Actor, public EntryKeeper {
 public:
  struct Stars {
    int64_t won = 0, all = 0;
  };

  // Returns the points, map by map.
  const std::vector<StagePracticePoint>& getPoints() const { return _points; }
  // Returns the last open point if there is none with that id.
  const StagePracticePoint& getPoint(std::string_view pointId) const;
  // Counts the stars of a map, or of all maps if `mapId` is empty.
  Stars countStars(std::string_view mapId = {}) const;
  bool isMapRewardTaken(std::string_view mapId) const { return _mapRewards.has(mapId); }
  bool hasRewardToTake(std::string_view mapId) const;
  static std::string describeGuidance(const StagePracticePoint& point);
  static std::string describeTime(int64_t milliseconds);

  // Starts a lesson's battle, or opens the line-up of a puzzle. The point's hints come first, as its `PopGuidance`
  // says: never, once, or until the player has won a star.
  void start(const std::string& pointId);
  void requestBattleBefore(const std::string& pointId);
  void requestEmbattle(const std::string& pointId, const Value& team, Callback<void()> callback);
  // Takes a reward of the point. `type` is "first" for that of the first win, "star" for that of all stars.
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
