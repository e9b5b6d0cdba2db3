#pragma once

#include <algorithm>

#include "foundation/Value.h"

// A pool of the prize recruit: its record of "DrawPrizePool", and what the player has drawn from it.
class PrizePool {
 public:
  explicit PrizePool(Value config) : _config(std::move(config)) {}
  // Takes how many of each prize the player has drawn.
  void synchronize(const Value& taken) { _taken = taken; }

  std::string_view getId() const { return _config["Id"].text(); }
  // Returns the layout of the prizes. 1: the top prize is shown large beside the others. 2: the first three are shown
  // above them.
  int getPattern() const { return _config["Pattern"].asInt32(); }
  // Returns the id of the draw that button 1 or 2 makes.
  std::string_view getDrawCardId(int index) const { return _config["DrawCardId"][index - 1].text(); }

  // Returns the rewards with their `count`. The top prize is the first.
  const Value& getPrizes() const { return _config["Rewards"]; }
  int64_t getCount(size_t prize) const { return getPrizes()[prize]["count"].asInt(1); }
  int64_t getLeft(size_t prize) const { return std::max<int64_t>(0, getCount(prize) - _taken[prize].asInt()); }
  int64_t getTotal() const { return sum(&PrizePool::getCount); }
  int64_t getTotalLeft() const { return sum(&PrizePool::getLeft); }

 private:
  int64_t sum(int64_t (PrizePool::*number)(size_t) const) const {
    int64_t total = 0;
    for (size_t prize = 0; prize < getPrizes().size(); ++prize) total += (this->*number)(prize);
    return total;
  }

  Value _config, _taken;
};
