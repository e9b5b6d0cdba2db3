#include "tests/support/PlayingTest.h"

#include "qel/base/server/GameServerAgent.h"
#include "qel/base/server/PushSystem.h"
#include "qel/base/systems/PlayerDataParts.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/launch/login/controller/LoginService.h"

PlayingTest::PlayingTest(std::initializer_list<Value::Entry> fields, Size window) : GameTest(window) {
  const Value access = server.givePlayer("Ann", fields);
  _rid = access["rid"].asText();
  _token = access["token"].asText();
  logIn();
}

PlayingTest::~PlayingTest() { GameServerAgent::getInstance()->closeConnect(); }

void PlayingTest::logInAgain() {
  GameServerAgent::getInstance()->closeConnect();
  restart({1136, 640});
  logIn();
}

void PlayingTest::logIn() {
  auto* agent = GameServerAgent::getInstance();
  agent->setAccountToken(_token);
  agent->setZoneId("1");
  bool isConnected = false, hasData = false;
  agent->connect("127.0.0.1", server->getGamePort(), [&] { isConnected = true; });
  if (!playUntil([&] { return isConnected; })) throw std::runtime_error("the game can't connect to the test's server");
  auto service = game().getInjector()->instantiate<LoginService>();
  service->requestPlayerInfo(Value::map({{"rid", _rid}, {"token", _token}}), true, [&](const Response& response) {
    syncPlayerLogin(*game().getInjector(), response.data);
    hasData = response.isSuccess();
  });
  if (!playUntil([&] { return hasData; })) throw std::runtime_error("the test's server gives no player");
  system<PushSystem>().listen();
  system<SystemKeeper>().cacheLevelAndStage();
  game().switchToScene("mainScene");
  waitUntilAtRest();
}

void PlayingTest::tapAndWait(std::string_view path) {
  tap(path);
  waitForServer();
}

bool PlayingTest::playUntil(const Callback<bool()>& condition) {
  for (int frame = 0; frame < 900; ++frame) {
    if (condition()) return true;
    Network::wait(1);
    step(1.0 / 30);
  }
  return false;
}

void PlayingTest::waitForServer() {
  if (!playUntil([] { return !GameServerAgent::getInstance()->hasOpenRequests(); }))
    throw std::runtime_error("the server doesn't answer");
  waitUntilAtRest();
}
