#pragma once

#include "qel/rules/effects/ConsumeEffectCache.h"
#include "vosk/Actor.h"

class DevelopSystem;

// Changes costs and rewards by the player's effects. The sample server does the same with its own `Strength`.
class ConsumeSystem : public Actor {
 public:
  struct Amount {
    std::string_view id;
    int64_t count = 0;
  };
  // Returns the amount after all effects of that type for that item. Costs are rounded up, rewards down.
  int64_t getConsumeNumByItemType(std::string_view consumeType, const Amount& amount, bool isCost) const;
  // Returns a cost after all effects of that type, whatever item they are for.
  int64_t getConsumeNumByType(std::string_view consumeType, const Amount& amount) const;
  int64_t getArenaScoreProduce(const Amount& amount) const;
  // Returns the effects themselves, for questions that this class has no method for. Don't keep the reference: a change
  // of the player's data ends it.
  const ConsumeEffectCache& getCache() const;

 private:
  Inject<DevelopSystem> _developSystem{this};
};
