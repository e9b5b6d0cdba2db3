#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/net/Network.h"
#include "engine/stage/Scheduler.h"
#include "foundation/Clock.h"
#include "foundation/EventDispatcher.h"
#include "foundation/Json.h"
#include "foundation/Log.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/server/Service.h"
#include "qel/base/server/WaitingManager.h"
#include "tests/support/TestServer.h"
#include "vosk/Injector.h"

// Has everything that lies between the game's screens and the server, without the screens.
class RoadTest : public testing::Test {
 protected:
  RoadTest() {
    Clock::setManual(true);
    setLogSink([](LogLevel, std::string_view) {});
    injector->mapValue("vosk_sharedEventDispatcher", dispatcher);
    injector->mapSingleton<WaitingManager>();
    injector->mapClass<WaitingHandler>();
    injector->injectInto(agent());
    service = injector->instantiate<Service>();
    for (EventType type :
         {EVT_SYNCHRONIZE_DIFF, EVT_RECONNECTION_SUCC, EVT_CONNECTION_BROKEN, EVT_WAITING_CHANGED, EVT_REQUEST_FAILED})
      dispatcher->addEventListener(type, {this, &RoadTest::onEvent});
  }
  ~RoadTest() override {
    GameServerAgent::dropInstance();
    injector->dispose();
    setLogSink({});
    Clock::setManual(false);
  }

  static GameServerAgent* agent() { return GameServerAgent::getInstance(); }
  bool isWaiting() { return injector->getInstance<WaitingManager>()->isWaiting(); }

  void onEvent(const Event& event) { heard.push_back(std::string(event.getType().name) + writeJson(event.getData())); }

  // Lets time pass, in frames of a quarter of a second.
  void pass(int seconds) {
    for (int i = 0; i < 4 * seconds; ++i) {
      Clock::step(250);
      Network::wait(1);
      Network::poll();
      LuaScheduler::updateAll(0.25);
    }
  }

  void connect(int port, const std::string& token) {
    agent()->setAccountToken(token);
    bool isConnected = false;
    ASSERT_TRUE(agent()->connect("127.0.0.1", port, [&] { isConnected = true; }));
    ASSERT_TRUE(TestServer::travelUntil([&] { return isConnected; }));
  }

  void send(int operation, const Value& params = {}) {
    service->sendRequest(service->newRequest(operation, params, [this](const Response& r) { answers.push_back(r); }),
                         true);
  }
  Response ask(int operation, const Value& params = {}) {
    size_t before = answers.size();
    send(operation, params);
    EXPECT_TRUE(TestServer::travelUntil([&] { return answers.size() > before; }));
    return answers.size() > before ? answers.back() : Response{GS_TIMEOUT};
  }

  Ref<EventDispatcher> dispatcher = make<EventDispatcher>();
  Ref<Injector> injector = make<Injector>();
  Ref<Service> service;
  std::vector<Response> answers;
  std::vector<std::string> heard;
};
