#include "qel/base/server/GameServerAgent.h"
#include "server/core/Call.h"
#include "tests/support/PlayingTest.h"
#include "tests/support/RandomMessages.h"

// Tells the whole game strange things about its player. It may log errors, but has to go on.
class RandomChangesTest : public PlayingTest {
 protected:
  int answered = 0;
};

TEST_F(RandomChangesTest, TheGamePlaysOnAfterThemAll) {
  constexpr int kTwist = 99901;
  allowErrors();
  RandomMessages random(3);
  server->answer(kTwist, [&](Call& call) {
    const Value player = call.player.getData();
    for (int i = 0; i < 3; ++i) {
      const Value::Entry& entry = player.entries()[random.below(player.size())];
      call.player.set({entry.key}, random.twist(entry.value));
    }
    return random.value();
  });
  const Value whole = player().getData();
  for (int i = RandomMessages::count(200); i > 0; --i) {
    GameServerAgent::getInstance()->sendRequest({kTwist, {}, [this](const Response&) { ++answered; }, {}}, false);
    if (i % 20 != 0) continue;
    waitForServer();
    step(1);
    // Restores the player, so that the next changes begin with sound data again.
    for (const Value::Entry& entry : whole.entries()) player().set({entry.key}, entry.value);
  }
  waitForServer();
  EXPECT_EQ(answered, RandomMessages::count(200));
  EXPECT_EQ(topView(), "homeView");
}
