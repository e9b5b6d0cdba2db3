#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "qel/rules/shop/ShopRules.h"

// One way of taking back a share of a resource.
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
  // Of what was missed: 0.5 for half.
  double getPercent() const { return _percent; }
  StageStatus getStageStatus() const { return _status; }
  bool isOpen() const { return _status == StageStatus::kUnreceived; }

 private:
  std::string _positionId;
  int64_t _amount, _diamondCost;
  double _percent;
  StageStatus _status;
};

// What the player has missed of one resource.
class SupplyRecord {
 public:
  // The free way, then the paid one if there is one.
  explicit SupplyRecord(const Value& ways) {
    for (const Value& way : ways.items()) _ways.emplace_back(way);
  }

  // Null when it has no such way.
  const RecoverStage* getRecoverStageByIndex(StageGetType way) const {
    const size_t index = static_cast<size_t>(way) - 1;
    return index < _ways.size() ? &_ways[index] : nullptr;
  }
  bool isOpen(StageGetType way) const { return getRecoverStageByIndex(way) && getRecoverStageByIndex(way)->isOpen(); }
  bool isFinished() const { return std::ranges::none_of(_ways, &RecoverStage::isOpen); }

  int64_t getLeftCount() const {
    int64_t left = 0;
    for (const RecoverStage& way : _ways) left += way.isOpen() ? way.getAmount() : 0;
    return left;
  }
  // Diamonds for what is still open.
  int64_t getCost() const {
    return isOpen(StageGetType::kDiamond) ? getRecoverStageByIndex(StageGetType::kDiamond)->getDiamondCost() : 0;
  }

 private:
  std::vector<RecoverStage> _ways;
};
