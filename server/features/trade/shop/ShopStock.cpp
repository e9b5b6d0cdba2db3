/*
 * Keeps a player's stock of one shop, with two kinds of expiry: the shop's own time renews every
 * position, while a position's time renews just that one. restock() works out which of them is
 * over, and fillPlaces() then keeps, redraws or drops each position. Drawing picks by weight among
 * the goods that share a position. Purchases go the other way: requireOnSale() checks without
 * changing anything, and countPurchase() must follow once the purchase goes ahead. All state lies
 * in the player's record, so a ShopStock can be made anew for each request.
 */
#include "server/features/trade/shop/ShopStock.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/rules/ResetUtils.h"
#include "qel/rules/shop/ShopRules.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/player/Conditions.h"
#include "server/world/Calendar.h"

namespace {

// Returns the positions of a shop: position id to the goods that take turns there.
const Value& getPlacesOf(std::string_view shopId) {
  // Built at the first call and kept from then on, so later changes to "ShopGoods" don't reach it.
  // Shop 3 with place 2 gives the position "3_2", and goods with the same shop and place become
  // candidates for it.
  static const Value kShops = [] {
    Value shops = Value::map();
    for (const auto& [id, goods] : DataReader::getDataTable("ShopGoods").entries())
      shops.edit(goods["Shop"].text()).edit(goods["Shop"].asText() + "_" + goods["Place"].asText()).add(goods);
    return shops;
  }();
  return kShops[shopId];
}

// Asks from one second after now, so that a restock falling on this very second isn't returned.
// Otherwise the new stock would be due at once. The result is empty if the rule has no next time.
std::optional<int64_t> findNextRestock(const Record& player, const Value& rule) {
  return ResetUtils::getNextRefreshTime(player.getServer().now() + 1, rule);
}

}  // namespace

Value ShopStock::restockAll(Record& player) {
  // Locked shops are passed over and keep whatever they hold.
  for (const auto& [id, shop] : DataReader::getDataTable("Shop").entries())
    if (Conditions::isUnlocked(player, shop["UnlockSystem"].text())) ShopStock(player, shop).restock();
  return player["shops"];
}

void ShopStock::restock() {
  const bool isAllOver = !getData() || isDue();
  // A shop seen for the first time counts as over and gets all its positions. A time of 0 stands
  // for no common restock, which isDue() never reports as due.
  if (isAllOver) _player.set({"shops", _id, "updateTime"}, findNextRestock(_player, _shop["ResetSystem"]).value_or(0));
  fillPlaces(isAllOver);
}

// Leaves the shop's updateTime alone, so a paid refresh doesn't put off the regular restock.
void ShopStock::drawAnew() { fillPlaces(true); }

void ShopStock::requireFresh() const {
  Conditions::requireUnlocked(_player, _shop["UnlockSystem"].text());
  Parameters::require(getData() && !isDue(), ShopRules::kStockIsOver);
}

// The returned record belongs to the tables and not to the player, so callers may still use it
// after countPurchase() has changed the position.
const Value& ShopStock::requireOnSale(const std::string& positionId, int64_t count) const {
  requireFresh();
  const Value position = _player.get({"shops", _id, "positions", positionId});
  Parameters::require(position && !isOver(position), ShopRules::kStockIsOver);
  const Value& goods = DataReader::requireRecordById("ShopGoods", position["goodsId"]);
  Parameters::require(!isOwned(goods), GS_OWNED_ALREADY);
  Parameters::require(count <= position["stock"].asInt(), ShopRules::kSoldOut);
  Parameters::require(Conditions::areMet(_player, goods["Condition"]), GS_NOT_OPEN);
  return goods;
}

// Stock is what limits further purchases, and buyTimes keeps the number bought until put() fills
// the position again.
void ShopStock::countPurchase(const std::string& positionId, int64_t count) {
  _player.add({"shops", _id, "positions", positionId, "stock"}, -count);
  _player.add({"shops", _id, "buyTimes", positionId}, count);
}

bool ShopStock::isDue() const {
  const int64_t updateTime = _player.get({"shops", _id, "updateTime"}).asInt();
  return updateTime > 0 && updateTime <= _player.getServer().now();
}

// True if the position's time has passed, or the tables no longer have its goods.
bool ShopStock::isOver(const Value& position) const {
  const auto hasPassed = [this](const Value& time) {
    // Times up to kNoOwnTime mean that the position doesn't end by itself. A time equal to now has
    // already passed.
    return time.asInt() > ShopRules::kNoOwnTime && time.asInt() <= _player.getServer().now();
  };
  return hasPassed(position["updateTime"]) || hasPassed(position["endTime"]) ||
         !DataReader::getRecordById("ShopGoods", position["goodsId"]);
}

bool ShopStock::isOwned(const Value& goods) const {
  // Looks at the first reward alone. A code that isn't one of the player's skins has no state
  // there, so other goods are never owned.
  return _player.get({"skins", goods["Reward"][0]["code"].text(), "state"}).isOn();
}

void ShopStock::fillPlaces(bool isAllOver) {
  const Value& places = getPlacesOf(_id);
  const Value before = _player.get({"shops", _id, "positions"});
  // Positions that the tables no longer list are removed first, since the second loop runs over
  // the listed ones and would miss them.
  for (const auto& [positionId, position] : before.entries())
    if (!places.has(positionId)) drop(positionId);
  for (const auto& [positionId, candidates] : places.entries()) {
    // Unless everything is renewed, a position that still runs keeps its goods and its remaining
    // stock.
    if (!isAllOver && before.has(positionId) && !isOver(before[positionId])) continue;
    if (const Value goods = draw(candidates))
      put(positionId, goods);
    else if (before.has(positionId))
      drop(positionId);
  }
}

// Goods above the player's level or outside their calendar weigh 0. A level 10 player can't draw
// goods with "MinLevel" 12. Goods without a weight count as 1.
Value ShopStock::draw(const Value& candidates) const {
  const auto getWeight = [this](const Value& goods) -> int64_t {
    const std::string_view calendar = goods["Calendar"].text();
    if (goods["MinLevel"].asInt() > _player["level"].asInt()) return 0;
    return calendar.empty() || Calendar::now(_player.getServer(), calendar).isOpen ? goods["Weight"].asInt(1) : 0;
  };
  // The weights are tested first, so pickByWeight is never asked to choose when all of them are 0.
  return std::ranges::any_of(candidates.items(), getWeight) ? Lots::pickByWeight(candidates.items(), getWeight)
                                                            : Value();
}

void ShopStock::put(const std::string& positionId, const Value& goods) {
  const Value& rule = DataReader::getDataByNameIdAndKey("Reset", goods["Restock"].text(), "ResetSystem");
  const std::string_view calendar = goods["Calendar"].text();
  _player.set({"shops", _id, "positions", positionId},
              Value::map({{"goodsId", goods["Id"]},
                          {"index", goods["Place"]},
                          {"stock", isOwned(goods) ? 0 : goods["Stock"].asInt(1)},
                          {"updateTime", findNextRestock(_player, rule).value_or(ShopRules::kNoOwnTime)},
                          {"endTime", calendar.empty() ? 0 : Calendar::now(_player.getServer(), calendar).end}}));
  // The count belongs to the previous goods and starts again. Where there is none, no entry is
  // made.
  if (const RecordPath bought{"shops", _id, "buyTimes", positionId}; _player.get(bought)) _player.update(bought, 0);
}

// buyTimes stays behind, and put() resets it if the position returns.
void ShopStock::drop(const std::string& positionId) { _player.erase({"shops", _id, "positions", positionId}); }
