#pragma once

#include <string>

#include "server/core/Record.h"

// What one shop holds for one player: "shops.<id>". New stock is drawn only where the answer shows it to him; until
// then stock whose time is over can't be bought. So he never pays for a thing that he hasn't seen.
class ShopStock {
 public:
  // With a record of "Shop".
  ShopStock(Record& player, const Value& shop) : _player(player), _shop(shop), _id(shop["Id"].asText()) {}

  // All that are open to him; gives his `shops`.
  static Value restockAll(Record& player);

  Value getData() const { return _player.get({"shops", _id}); }

  // Draws anew where the time is over, and drops what has ended.
  void restock();
  // The player's own refresh: every place, whatever its time.
  void drawAnew();

  // Refuses the call while the shop is locked, or its time is over.
  void requireFresh() const;
  // The position's record of "ShopGoods". Refuses the call unless he may buy so many of it now.
  const Value& requireOnSale(const std::string& positionId, int64_t count) const;
  void countPurchase(const std::string& positionId, int64_t count);

 private:
  bool isDue() const;
  bool isOver(const Value& position) const;
  bool isOwned(const Value& goods) const;
  void fillPlaces(bool isAllOver);
  // Nothing when none is for him just now.
  Value draw(const Value& candidates) const;
  void put(const std::string& positionId, const Value& goods);
  void drop(const std::string& positionId);

  Record& _player;
  const Value& _shop;
  std::string _id;
};
