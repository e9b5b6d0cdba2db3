#pragma once

#include "qel/rules/effects/ConsumeEffectCache.h"
#include "vosk/Actor.h"

class DevelopSystem;

// Costs and rewards after the player's effects. The server reckons alike, from its own `Strength`.
class ConsumeSystem : public Actor {
 public:
  struct Amount {
    std::string_view id;
    int64_t count = 0;
  };
  // By the effects for that item. Costs are rounded up, rewards down.
  int64_t getConsumeNumByItemType(std::string_view consumeType, const Amount& amount, bool isCost) const;
  // A cost, by all effects of the type.
  int64_t getConsumeNumByType(std::string_view consumeType, const Amount& amount) const;
  int64_t getArenaScoreProduce(const Amount& amount) const;
  // For the other lookups. Don't keep it.
  const ConsumeEffectCache& getCache() const;

 private:
  Inject<DevelopSystem> _developSystem{this};
};
