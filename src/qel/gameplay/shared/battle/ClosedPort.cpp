#include "qel/gameplay/shared/battle/ClosedPort.h"

#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/interactor/RTPVPAgent.h"
#include "vosk/Injector.h"

bool isBattlePortClosed(Injectable& screen) {
  return !screen.getInjector()->getInstance<RTPVPAgent>()->hasReachedServer();
}

void tellOfClosedPort(Injectable& screen) {
  const int port = screen.getInjector()->getInstance<RTPVPAgent>()->getPort();
  ui::ask(screen, {.title = "Tower_Text48", .content = Strings::get("RTPK_PortClosed", {{"port", port}}), .cancel = ""},
          {});
}
