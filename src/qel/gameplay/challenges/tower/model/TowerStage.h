#pragma once

#include <optional>
#include <vector>

#include "qel/gameplay/challenges/tower/model/TowerFloor.h"

// A phase of a season: a column of floors that is climbed anew each day, and a goal for which the days count together.
class TowerStage : public Object {
 public:
  // The id "2_3" is the third phase of season 2. Throws if "TowerPhase" has no such record.
  explicit TowerStage(std::string id);

  // Applies a change {`phaseId`, `seasonId`, `startTime`, `maxLastingTime`}.
  void synchronize(const Value& data);
  // Makes the floors anew, without stars.
  void initFloors();
  // Takes a list of {`floor`, `star`}.
  void syncFloors(const Value& floors);
  void syncExtraData(const Value& data);

  const std::string& getStageId() const { return _stageId; }
  int getSeasonId() const { return _seasonId; }
  // Returns the phase's number in its season, from "1".
  const std::string& getIndex() const { return _index; }
  const Value& getConfig() const { return _config; }
  std::string getTitle() const;
  std::string getDesc() const;
  std::string_view getStageType() const { return _config["StageType"].text(); }
  bool isRest() const { return getStageType() == TowerRules::kRestType; }
  const Value& getChestDiscount() const { return _config["ChestDiscount"]; }

  // The next two return null if the phase has no such floor.
  const TowerFloor* getFloorById(std::string_view id) const;
  const TowerFloor* getFloorByIndex(int index) const;
  int getMaxFloor() const { return static_cast<int>(_floors.size()); }

  bool isOpen() const { return _startTime > 0; }
  int64_t getStartTime() const { return _startTime; }
  int64_t getEndTime() const { return _startTime + _maxLastingTime; }

  // Returns what the player has towards the phase's goal, such as the number of stars or of passed floors, or
  // `std::nullopt` if the server hasn't sent it.
  std::optional<int64_t> getCompleteNum() const { return _completeNum; }
  int64_t getClubScore() const { return _clubScore; }
  // Returns 0 if the club isn't ranked.
  int64_t getClubRank() const { return _clubRank; }

 private:
  std::string _stageId, _index;
  Value _config;
  std::vector<TowerFloor> _floors;
  int _seasonId = 0;
  int64_t _startTime = 0, _maxLastingTime = 0, _clubScore = 0, _clubRank = 0;
  std::optional<int64_t> _completeNum;
};
