#pragma once

#include <string_view>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/artifact/ArtifactKinds.h"

// The seats of one of the nursery's lists: some from the start, some that player levels open, some for diamonds.
class ArtifactKidSlot {
 public:
  // Constants of "ConfigValue".
  struct Keys {
    std::string_view defaultSeats, mostBought, prices, levels;
  };
  explicit ArtifactKidSlot(ArtifactKidCategory category);
  void initConfig(const Keys& keys);
  // The list's block: {`buyGrid`}.
  void synchronize(const Value& data) { _buyTimes = data["buyGrid"].asInt32(_buyTimes); }

  int getBaseCount() const { return _baseCount; }
  int getBuyTimes() const { return _buyTimes; }
  bool canBuy() const { return _buyTimes < _mostBought; }
  // Diamonds for the next one.
  int64_t getBuyCost() const;
  const std::vector<int>& getUnlockList() const { return _unlockLevels; }
  int getCount(int playerLevel) const;

 private:
  int _baseCount = 0, _mostBought = 0, _buyTimes = 0;
  std::string_view _priceList;
  std::vector<int> _unlockLevels;
};
