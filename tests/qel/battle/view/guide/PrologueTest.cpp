#include "engine/files/UserDefaults.h"
#include "qel/utils/Guide.h"
#include "tests/support/GameTest.h"

// Whatever the player does or doesn't do, it ends at the login, and is not shown again.
TEST_F(GameTest, ThePrologueLeadsToTheLogin) {
  UserDefaults::erase("prologue");
  game().dispatch(Event(EVT_BEGIN_PROLOGUE));
  step(0.5);  // it loads
  EXPECT_EQ(topView(), "battlePlayer");
  for (int i = 0; i < 1200 && topView() == "battlePlayer"; ++i) {
    step(0.1);
    if (i == 60 || i == 45 || i == 300) takePicture("Prologue" + std::to_string(i));
  }
  EXPECT_EQ(topView(), "loginView");
  EXPECT_TRUE(UserDefaults::getFlag("prologue"));
}
