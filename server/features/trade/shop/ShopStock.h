#pragma once

#include <string>

#include "server/core/Record.h"

// What one shop holds for one player, "shops.<id>". New stock is drawn only for an answer that shows it to the player,
// and stock whose time is over can't be bought. So players never pay for a thing that they haven't seen.
class ShopStock {
 public:
  // `shop` is a record of "Shop".
  ShopStock(Record& player, const Value& shop) : _player(player), _shop(shop), _id(shop["Id"].asText()) {}

  // Restocks all shops that are open to the player. Returns the player's `shops`.
  static Value restockAll(Record& player);

  Value getData() const { return _player.get({"shops", _id}); }

  // Draws new goods for positions whose time is over, and drops positions that have ended.
  void restock();
  // For a refresh that the player has paid for: draws new goods for every position, whatever its time.
  void drawAnew();

  // Refuses the request if the shop is locked or the time of its stock is over.
  void requireFresh() const;
  // Returns the record of "ShopGoods" at the position. Refuses the request unless the player may buy `count` of it now.
  const Value& requireOnSale(const std::string& positionId, int64_t count) const;
  void countPurchase(const std::string& positionId, int64_t count);

 private:
  bool isDue() const;
  bool isOver(const Value& position) const;
  bool isOwned(const Value& goods) const;
  void fillPlaces(bool isAllOver);
  // Returns `Value()` if none of the goods is for the player now.
  Value draw(const Value& candidates) const;
  void put(const std::string& positionId, const Value& goods);
  void drop(const std::string& positionId);

  Record& _player;
  const Value& _shop;
  std::string _id;
};
