#include "qel/gameplay/heroes/growth/GrowthSystem.h"

#include "engine/files/UserDefaults.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

std::string GrowthSystem::getRid() const { return _developSystem->getPlayer()->getRid(); }

bool GrowthSystem::takeOnce(const std::string& key) {
  if (UserDefaults::getFlag(key)) return false;
  UserDefaults::setFlag(key, true);
  return true;
}
