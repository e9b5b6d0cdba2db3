#pragma once

#include <vector>

#include "foundation/Random.h"
#include "foundation/Value.h"

// Decides what the draws of one record of "DrawCard" bring: by the weights of "DrawCardContent", unless a guarantee is
// due. It gives nothing and changes no player.
class DrawUrn {
 public:
  // What the guarantees go by. Each draw moves it on.
  struct Luck {
    int64_t drawn = 0;
    // Counts down to the guaranteed hero; 0 where none is guaranteed.
    int64_t untilTopHero = 0;
  };
  struct Guarantee {
    // Where `untilTopHero` starts anew, and the ids of which one comes at its end.
    int64_t every = 0;
    Value heroIds;
    // These heroes also take half of the chance of their rarity.
    bool isRateUp = false;
  };
  struct Prize {
    // {type, code, amount}
    Value reward;
    // Of a whole hero or piece of equipment; else 0.
    int rarity = 0;
    // Its row, if nothing but the weights decided.
    const Value* row = nullptr;
  };

  DrawUrn(const Value& card, Guarantee guarantee, Random& random = Random::shared());

  Prize draw(Luck& luck);
  // The rewards of one request, in the order drawn.
  Value drawAll(Luck& luck);

 private:
  Prize drawFrom(const std::vector<const Value*>& rows);
  Prize drawGuaranteedHero();
  Value pickPrizeOf(const Value& row);

  Value _card;
  Guarantee _guarantee;
  Random& _random;
  // All, and those of which every tenth draw is one.
  std::vector<const Value*> _rows, _goodRows;
};
