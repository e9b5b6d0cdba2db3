#include "qel/rules/Purchases.h"

#include <algorithm>

#include "database/DataReader.h"

int64_t Purchases::getPrice(std::string_view priceList, int64_t bought, int64_t times) {
  const Value& prices = DataReader::getConfigValue(priceList);
  const auto last = static_cast<int64_t>(prices.size()) - 1;
  int64_t sum = 0;
  for (int64_t i = bought; i < bought + times && last >= 0; ++i) sum += prices[std::min(i, last)].asInt();
  return sum;
}

int64_t Purchases::getMost(std::string_view column, int64_t vipLevel) {
  return DataReader::getDataByNameIdAndKey("Vip", vipLevel, column).asInt();
}
