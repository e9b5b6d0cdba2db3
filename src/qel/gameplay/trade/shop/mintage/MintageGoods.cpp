#include "qel/gameplay/trade/shop/mintage/MintageGoods.h"

#include <cmath>

#include "qel/base/config/ConfigReader.h"

const Value& MintageGoods::getReward() const {
  return ConfigReader::getDataByNameIdAndKey("Reward", getRewardId(), "Content")[0];
}

int64_t MintageGoods::getValuePercent() const {
  const int64_t full = MintageRules::getOfBatch(_config["OriginalPrice"], _batch);
  if (getPrice() <= 0 || full <= getPrice()) return 0;
  return std::llround(100.0 * static_cast<double>(full) / static_cast<double>(getPrice()));
}
