#pragma once

#include <string_view>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/artifact/ArtifactKinds.h"

// The seats in one of the nursery's lists. Some are there from the start, some are opened by the player's level, and
// some can be bought for diamonds.
class ArtifactKidSlot {
 public:
  // The names of the constants in "ConfigValue" that describe a list's seats.
  struct Keys {
    std::string_view defaultSeats, mostBought, prices, levels;
  };
  explicit ArtifactKidSlot(ArtifactKidCategory category);
  void initConfig(const Keys& keys);
  // `data` is the player's record of the list, {`buyGrid`}.
  void synchronize(const Value& data) { _buyTimes = data["buyGrid"].asInt32(_buyTimes); }

  int getBaseCount() const { return _baseCount; }
  int getBuyTimes() const { return _buyTimes; }
  bool canBuy() const { return _buyTimes < _mostBought; }
  // Returns the diamonds for the next seat.
  int64_t getBuyCost() const;
  const std::vector<int>& getUnlockList() const { return _unlockLevels; }
  int getCount(int playerLevel) const;

 private:
  int _baseCount = 0, _mostBought = 0, _buyTimes = 0;
  std::string_view _priceList;
  std::vector<int> _unlockLevels;
};
