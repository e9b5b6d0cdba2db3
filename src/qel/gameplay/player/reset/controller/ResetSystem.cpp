#include "qel/gameplay/player/reset/controller/ResetSystem.h"

#include "foundation/ErrorTrap.h"
#include "foundation/Random.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/game/GameEvents.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "vosk/GameContext.h"

void ResetSystem::userInject() {
  _lastResetTime = GameServerAgent::remoteTimestamp();
  mapEventListener(EVT_BECOME_ACTIVE, &ResetSystem::updateResetData);
  mapEventListener(EVT_RECONNECTION_SUCC, &ResetSystem::updateResetData);
}

void ResetSystem::onDispose() {
  cancelDelayCall(_waiting);
  Facade::onDispose();
}

void ResetSystem::listenPush() { getService()->listenResetPush(bind(&ResetSystem::onResetPush)); }

void ResetSystem::onResetPush(int, const Value&) {
  // The server sends the push to all players at once. A random delay keeps their games from all asking it at the same
  // time.
  const auto delayMs = static_cast<double>(Random::shared().random(1000, 15000));
  _waiting = delayCallByTime(delayMs, bind(&ResetSystem::requestResetData));
}

void ResetSystem::updateResetData() {
  if (!TimeUtil::isSameDay(GameServerAgent::remoteTimestamp(), _lastResetTime, kGameDay)) requestResetData();
}

void ResetSystem::requestResetData() { getService()->requestResetData(onSuccess(bind(&ResetSystem::onResetData))); }

void ResetSystem::onResetData(const Value& answer) {
  const Ref<GameContext> context = getInjector()->getInstance<GameContext>();
  const std::vector<ModuleRecord::Duty> owners = context->getDuties(ModuleRecord::kReset);
  Value done = Value::map();
  for (const Value& id : answer["needResetIds"].items()) {
    const std::string resetId = id.asText();
    done.set(resetId, true);
    const Value& rule = ConfigReader::getDataByNameIdAndKey("Reset", resetId, "ResetSystem");
    // If no module names the id, only the event tells of it.
    for (const ModuleRecord::Duty& owner : owners)
      if (owner.subject == resetId)
        trycall([&] { context->getSystem(owner)->doReset(resetId, rule["setValue"], answer["resetResult"][resetId]); });
  }
  for (EventType type : {EVT_RESET_DONE, EVT_REDPOINT_REFRESH, EVT_RESOURCEDOUBLE_REFRESH}) dispatch(Event(type, done));
  _lastResetTime = GameServerAgent::remoteTimestamp();
}
