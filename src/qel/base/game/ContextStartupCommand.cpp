/*
 * Chooses what the player sees first, once the context has started.
 */
#include "qel/base/game/ContextStartupCommand.h"

#include "engine/files/UserDefaults.h"
#include "host/App.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/Guide.h"
#include "vosk/GameContext.h"

void ContextStartupCommand::execute(const Event&) {
  const Ref<GameContext> context = getInjector()->getInstance<GameContext>();
  context->loadModuleByName("launch");
  // Some packages begin with a prologue, which a player sees only once.
  if (app::pkgConfig()["prologue"].isOn() && !UserDefaults::getFlag("prologue")) {
    context->loadModuleByName("battle");
    // Leaves only if somebody took the event. If nobody listens, the launch scene opens after all,
    // so the player still gets a first scene.
    if (dispatch(Event(EVT_BEGIN_PROLOGUE))) return;
  }
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "launchScene"));
}
