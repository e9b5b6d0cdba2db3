#include "qel/gameplay/player/develop/controller/ConsumeSystem.h"

#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/effects/EffectManager.h"

const ConsumeEffectCache& ConsumeSystem::getCache() const {
  return _developSystem->getPlayer()->getEffectManager().getConsumeCache();
}

int64_t ConsumeSystem::getConsumeNumByItemType(std::string_view consumeType, const Amount& amount, bool isCost) const {
  const ConsumeFactor factor = getCache().getConsumeFactorByItemType(consumeType, amount.id);
  return isCost ? factor.applyToCost(amount.count) : factor.applyToReward(amount.count);
}

int64_t ConsumeSystem::getConsumeNumByType(std::string_view consumeType, const Amount& amount) const {
  return getCache().getConsumeFactor(consumeType).applyToCost(amount.count);
}

int64_t ConsumeSystem::getArenaScoreProduce(const Amount& amount) const {
  return getCache().getArenaScoreProduce(amount.id).applyToReward(amount.count);
}
