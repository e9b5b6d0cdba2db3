#include <gmock/gmock.h>

#include "engine/stage/Stage.h"
#include "foundation/EventDispatcher.h"
#include "qel/base/game/GameEvents.h"
#include "qel/base/game/QelGameContext.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "tests/support/GameTest.h"

class LifeOfTheGameTest : public GameTest {
 protected:
  void listen(EventType type, Callback<void()> then) {
    struct Listener : DisposableObject {
      Callback<void()> then;
      void hear() { then(); }
    };
    auto listener = make<Listener>();
    listener->then = std::move(then);
    game().getContext()->getEventDispatcher()->addEventListener(type, {listener.get(), &Listener::hear});
    _listeners.push_back(listener);
  }

 private:
  std::vector<Ref<Object>> _listeners;
};

TEST_F(LifeOfTheGameTest, ItsModulesAreWholeUntilItHasSaidGoodbye) {
  bool couldAsk = false;
  listen(EVT_CONTEXT_SHUTDOWN, [&] { couldAsk = !system<SystemKeeper>().isDisposed(); });
  Ref<QelGame> running(&game());
  Stage::replaceScene(nullptr);
  Stage::step(0);
  running->shutdown();
  EXPECT_TRUE(couldAsk);
  EXPECT_THROW(QelGame::getInstance(), std::logic_error);
  running->shutdown();
}

TEST_F(LifeOfTheGameTest, WhatTheApplicationTellsBecomesEvents) {
  std::string heard;
  listen(EVT_RESIGN_ACTIVE, [&] { heard += "resign "; });
  listen(EVT_ENTER_BACKGROUND, [&] { heard += "background "; });
  listen(EVT_BECOME_ACTIVE, [&] { heard += "active "; });
  for (auto event :
       {Stage::LifeEvent::kResignActive, Stage::LifeEvent::kEnterBackground, Stage::LifeEvent::kBecomeActive})
    Stage::tellLifeEvent(event);
  EXPECT_EQ(heard, "resign background active ");
}

TEST_F(LifeOfTheGameTest, ALostConnectionLeadsBackToTheLogin) {
  dispatch(Event(EVT_CONNECTION_BROKEN, Value::map({{"text", "The server is gone."}})));
  waitUntilAtRest();
  EXPECT_EQ(text("main.content"), "The server is gone.");
  dispatch(ViewEvent(EVT_PUSH_VIEW, make<Node>()));
  waitUntilAtRest();
  ASSERT_EQ(topView(), "alertView") << "the alert must stay until somebody has read it";
  game().switchToScene("mainScene");
  step(1);
  ASSERT_EQ(topView(), "alertView") << "the alert is the only way out, and must stay over the new scene";
  QelGame* old = &game();
  tap("main.btn_sure");
  step(0.1);
  EXPECT_NE(&game(), old);
  EXPECT_EQ(scene().getViewName(), "launchScene");
}
