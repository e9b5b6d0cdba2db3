#include "qel/base/game/ContextStartupCommand.h"

#include "qel/base/view/ViewEvents.h"
#include "vosk/GameContext.h"

void ContextStartupCommand::execute(const Event&) {
  getInjector()->getInstance<GameContext>()->loadModuleByName("launch");
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "launchScene"));
}
