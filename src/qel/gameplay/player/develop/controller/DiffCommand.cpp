#include "qel/gameplay/player/develop/controller/DiffCommand.h"

#include "foundation/ErrorTrap.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/systems/PlayerDataParts.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/player/develop/DevelopEvents.h"
#include "vosk/Injector.h"

void DiffCommand::execute(const Event& event) {
  const Value& diff = event.getData()["diff"];
  syncPlayerChanges(*getInjector(), diff, event.getData()["del"]);
  trycall([this] { getInjector()->getInstance<SystemKeeper>()->backupUnlockSystem(); });
  if (diff || event.getData()["del"]) dispatch(Event(EVT_PLAYER_SYNCHRONIZED, diff));
  dispatch(Event(EVT_REDPOINT_REFRESH));
  dispatch(Event(EVT_EVEVTPOINTS_REFRESH));
  dispatch(Event(EVT_RESOURCEDOUBLE_REFRESH));
}
