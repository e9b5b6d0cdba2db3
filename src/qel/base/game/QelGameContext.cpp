/*
 * Adds this game's own parts to the start and end of the base context. The base class starts first
 * and shuts down last; in between come the text source, the view factory, the start-up module and
 * the server agent.
 */
#include "qel/base/game/QelGameContext.h"

#include "engine/widgets/Layouts.h"
#include "qel/base/game/CCSViewFactory.h"
#include "qel/base/game/GameEvents.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/StatisticSystem.h"
#include "qel/base/text/Strings.h"

void QelGameContext::startup() {
  GameContext::startup();
  Layouts::setTextSource([](std::string_view key) { return Strings::get(key); });
  getInjector()->mapSingletonOf<ViewFactoryAdapter, CCSViewFactory>();
  // Must come before EVT_CONTEXT_STARTUP goes out, since this module brings the command that
  // answers it.
  loadModuleByName("__startup__");

  Ref<GameServerAgent> agent(GameServerAgent::getInstance());
  getInjector()->mapValue("GameServerAgent", agent);
  getInjector()->injectInto(agent.get());

  dispatch(Event(EVT_CONTEXT_STARTUP));
  StatisticSystem::send({{"point", "login_game_startup"}, {"type", "loginflow"}});
}

void QelGameContext::shutdown() {
  dispatch(Event(EVT_CONTEXT_SHUTDOWN));
  // Dropped only after the event, so that its listeners still find the agent.
  GameServerAgent::dropInstance();
  GameContext::shutdown();
}
