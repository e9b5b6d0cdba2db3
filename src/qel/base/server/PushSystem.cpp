#include "qel/base/server/PushSystem.h"

#include "foundation/ErrorTrap.h"
#include "qel/base/server/GameServerAgent.h"
#include "vosk/GameContext.h"

void PushSystem::listen() {
  if (std::exchange(_isListening, true)) return;
  for (const Ref<Actor>& system : _context->getPushListeners()) trycall([&] { system->listenPush(); });
  GameServerAgent::getInstance()->startPushes();
}
