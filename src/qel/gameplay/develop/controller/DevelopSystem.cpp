#include "qel/gameplay/develop/controller/DevelopSystem.h"

#include "qel/base/systems/SystemKeeper.h"

void DevelopSystem::userInject() {
  _systemKeeper->registerNumber("LEVEL", [player = _player]() -> int64_t { return player->getLevel(); });
  _systemKeeper->registerNumber("VIP", [player = _player]() -> int64_t { return player->getVipLevel(); });
}

void DevelopSystem::syncLogin(std::string_view, const Value& data) { _player->synchronize(data["player"]); }
