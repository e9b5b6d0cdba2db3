#include "qel/base/server/PushSystem.h"

#include "foundation/ErrorTrap.h"
#include "qel/base/server/GameServerAgent.h"
#include "vosk/GameContext.h"

void PushSystem::listen() {
  if (std::exchange(_isListening, true)) return;
  for (const ModuleRecord::Duty& duty : _context->getDuties(ModuleRecord::kPush))
    trycall([&] { _context->getSystem(duty)->listenPush(); });
  GameServerAgent::getInstance()->startPushes();
}
