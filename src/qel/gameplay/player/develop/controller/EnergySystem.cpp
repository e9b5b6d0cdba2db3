#include "qel/gameplay/player/develop/controller/EnergySystem.h"

#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/effects/EffectManager.h"

double EnergySystem::getBasePower(const Value& energy, std::string_view env) const {
  const Value own = _developSystem->getPlayer()->getEffectManager().getEnergyInfo(env);
  return (energy["base"].asNumber() + own["base"].asNumber() * energy["baseGrow"].asNumber()) * 0.001;
}
