#include "qel/launch/login/controller/DirectLogin.h"

#include "qel/base/server/GameServerAgent.h"
#include "qel/base/server/PushSystem.h"
#include "qel/base/systems/PlayerDataParts.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/launch/login/controller/LoginService.h"
#include "vosk/Injector.h"

void logInDirectly(Injector& injector, const DirectAccess& access, Callback<void(bool)> done) {
  auto* agent = GameServerAgent::getInstance();
  agent->setAccountToken(access.token);
  agent->setZoneId("1");
  auto onPlayer = [game = Ref<Injector>(&injector), done](const Response& response) {
    if (response.isSuccess()) {
      syncPlayerLogin(*game, response.data);
      game->getInstance<PushSystem>()->listen();
      game->getInstance<SystemKeeper>()->cacheLevelAndStage();
    }
    done(response.isSuccess());
  };
  auto onConnected = [game = Ref<Injector>(&injector), access, onPlayer] {
    game->instantiate<LoginService>()->requestPlayerInfo(Value::map({{"rid", access.rid}, {"token", access.token}}),
                                                         true, onPlayer);
  };
  agent->connect(access.address, access.port, onConnected, [done] { done(false); });
}
