#pragma once

#include <vector>

#include "foundation/Random.h"
#include "foundation/Value.h"

// Decides what the draws from a pool bring: by the weights of "DrawCardContent", unless a guarantee is due. It gives
// the player nothing and changes no record.
class DrawUrn {
 public:
  // The counters on which guarantees depend. Each draw changes them.
  struct Luck {
    int64_t drawn = 0;
    // The draws until the guaranteed hero: 1 if the next draw brings one, 0 if none is guaranteed.
    int64_t untilTopHero = 0;
  };
  struct Guarantee {
    // Of `every` draws in a row, at least one brings a prize of the top rarity. If chance hasn't, the last draw brings
    // one of `heroIds`. With 0 there is no guarantee.
    int64_t every = 0;
    Value heroIds;
    // If true, `heroIds` also make up half of the prizes of the top rarity that chance brings.
    bool isRateUp = false;
  };
  struct Prize {
    // The reward as {type, code, amount}.
    Value reward;
    // The rarity of a whole hero or piece of equipment; 0 for anything else.
    int rarity = 0;
    // The row of "DrawCardContent" that chance has picked among all rows; null if a rule has fixed or narrowed the
    // choice.
    const Value* row = nullptr;
  };

  DrawUrn(const Value& card, Guarantee guarantee, Random& random = Random::shared());

  Prize draw(Luck& luck);
  // Makes all draws of one request. Returns the rewards in the order in which they were drawn.
  Value drawAll(Luck& luck);

 private:
  Prize drawFrom(const std::vector<const Value*>& rows);
  Prize drawGuaranteedHero();
  Value pickPrizeOf(const Value& row);

  Value _card;
  Guarantee _guarantee;
  Random& _random;
  // All rows, and the rare ones, from which some pools take every tenth draw.
  std::vector<const Value*> _rows, _goodRows;
};
