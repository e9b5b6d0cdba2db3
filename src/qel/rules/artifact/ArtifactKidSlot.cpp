#include "qel/rules/artifact/ArtifactKidSlot.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/Purchases.h"

ArtifactKidSlot::ArtifactKidSlot(ArtifactKidCategory category) {
  static constexpr Keys kKeys[] = {
      {"Kid_DefaultSeat", "Kid_DiamondSeatMax", "Kid_DiamondSeat", "Kid_LevelSeat"},
      {"Single_DefaultSeat", "Single_DiamondSeatMax", "Single_DiamondSeat", "Single_LevelSeat"},
      {"Love_DefaultSeat", "Love_DiamondSeatMax", "Love_DiamondSeat", "Love_LevelSeat"},
  };
  initConfig(kKeys[static_cast<int>(category) - 1]);
}

void ArtifactKidSlot::initConfig(const Keys& keys) {
  _baseCount = DataReader::getConfigValue(keys.defaultSeats).asInt32();
  _mostBought = DataReader::getConfigValue(keys.mostBought).asInt32();
  _priceList = keys.prices;
  _unlockLevels.clear();
  for (const Value& level : DataReader::getConfigValue(keys.levels).items()) _unlockLevels.push_back(level.asInt32());
}

int64_t ArtifactKidSlot::getBuyCost() const { return Purchases::getPrice(_priceList, _buyTimes, 1); }

int ArtifactKidSlot::getCount(int playerLevel) const {
  const auto opened = std::ranges::count_if(_unlockLevels, [=](int level) { return level <= playerLevel; });
  return static_cast<int>(opened) + _baseCount + _buyTimes;
}
