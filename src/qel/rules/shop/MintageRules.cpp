/*
 * Picks per-batch entries of mintage goods and prices a cart, summing per currency before any
 * discount.
 */
#include "qel/rules/shop/MintageRules.h"

#include "database/DataReader.h"

int64_t MintageRules::getOfBatch(const Value& list, int64_t batch) {
  return list.empty() ? 0 : list[static_cast<size_t>(batch) % list.size()].asInt();
}

bool MintageRules::hasDiscount(const Value& cart) {
  // Counts different ids, not copies: nine of one kind are one entry.
  return static_cast<int64_t>(cart.size()) >= DataReader::getConfigValue("Mintage_CartDiscount")["goods"].asInt();
}

Value MintageRules::getCartCosts(const Value& cart) {
  Value totals = Value::map();
  for (const auto& [id, count] : cart.entries()) {
    const Value& goods = DataReader::requireRecordById("MintageGoods", id);
    Value& total = totals.edit(goods["CostItem"].text());
    total = total.asInt() + goods["Price"].asInt() * count.asInt();
  }
  const int64_t percentOff =
      hasDiscount(cart) ? DataReader::getConfigValue("Mintage_CartDiscount")["percent"].asInt() : 0;
  Value costs = Value::list();
  // Rounds up after the discount: 250 at 15 percent off is (21250 + 99) / 100 = 213, not 212.
  for (const auto& [currency, total] : totals.entries())
    costs.add(Value::map({{"code", currency}, {"amount", (total.asInt() * (100 - percentOff) + 99) / 100}}));
  return costs;
}
