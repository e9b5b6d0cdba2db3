#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "qel/rules/shop/ShopRules.h"

// One way to get back a part of a missed resource: free of charge, or for diamonds.
class RecoverStage {
 public:
  explicit RecoverStage(const Value& data)
      : _positionId(data["positionId"].asText()),
        _amount(data["amount"].asInt()),
        _diamondCost(data["cost"].asInt()),
        _percent(data["percent"].asNumber()),
        _status(static_cast<StageStatus>(data["status"].asInt())) {}

  const std::string& getPositionId() const { return _positionId; }
  int64_t getAmount() const { return _amount; }
  int64_t getDiamondCost() const { return _diamondCost; }
  // Returns the share of the missed amount that this way gives: 0.5 for half of it.
  double getPercent() const { return _percent; }
  StageStatus getStageStatus() const { return _status; }
  bool isOpen() const { return _status == StageStatus::kUnreceived; }

 private:
  std::string _positionId;
  int64_t _amount, _diamondCost;
  double _percent;
  StageStatus _status;
};

// A resource of which the player has missed something.
class SupplyRecord {
 public:
  // Takes a list with the free way first. The paid way comes second, if there is one.
  explicit SupplyRecord(const Value& ways) {
    for (const Value& way : ways.items()) _ways.emplace_back(way);
  }

  // Returns null if the resource can't be recovered in this way.
  const RecoverStage* getRecoverStageByIndex(StageGetType way) const {
    const size_t index = static_cast<size_t>(way) - 1;
    return index < _ways.size() ? &_ways[index] : nullptr;
  }
  bool isOpen(StageGetType way) const { return getRecoverStageByIndex(way) && getRecoverStageByIndex(way)->isOpen(); }
  bool isFinished() const { return std::ranges::none_of(_ways, &RecoverStage::isOpen); }

  // Returns the amount that can still be taken.
  int64_t getLeftCount() const {
    int64_t left = 0;
    for (const RecoverStage& way : _ways) left += way.isOpen() ? way.getAmount() : 0;
    return left;
  }
  // Returns the diamonds that the paid way costs, or 0 if it isn't there or was taken.
  int64_t getCost() const {
    return isOpen(StageGetType::kDiamond) ? getRecoverStageByIndex(StageGetType::kDiamond)->getDiamondCost() : 0;
  }

 private:
  std::vector<RecoverStage> _ways;
};
