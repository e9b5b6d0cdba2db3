#include "qel/base/server/ServerEvents.h"
#include "tests/support/PlayingTest.h"
#include "vosk/Actor.h"

class PlayerChangesTest : public PlayingTest {
 protected:
  struct Stumbling : Actor {
    void syncDiff(std::string_view, const Value&) override { throw std::runtime_error("stumbled"); }
  };
  struct Listening : Actor {
    void syncDiff(std::string_view, const Value& data) override { heard = data; }
    Value heard;
  };
};

// The server sends a change only once.
TEST_F(PlayerChangesTest, ASystemThatStumblesKeepsNobodyFromTheirPart) {
  auto listening = make<Listening>();
  game().getInjector()->mapValue("TowerSystem", make<Stumbling>());
  game().getInjector()->mapValue("RankSystem", listening);
  expectError("stumbled");
  dispatch(Event(EVT_SYNCHRONIZE_DIFF,
                 Value::map({{"diff", Value::map({{"player", Value::map({{"nickname", "Moon"},
                                                                         {"playerTower", Value::map({{"floor", 3}})},
                                                                         {"playerWorship", 7}})}})}})));
  EXPECT_EQ(listening->heard, 7);
  EXPECT_EQ(text("player.txt_name"), "Moon");
}
