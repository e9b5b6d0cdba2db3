#include "engine/stage/StageProbe.h"
#include "tests/support/GameTest.h"

TEST_F(GameTest, APictureTutorialIsPagedByArrowsAndSwipes) {
  open("GraphicTutorialsView", Value::map({{"id", "AutoChess_GuidePic"}}));
  EXPECT_FALSE(isShown("main.btn_page_down"));
  tap("main.btn_page_up");
  tap("main.btn_page_up");
  EXPECT_EQ(text("main.label_title"), "Place and fight");
  EXPECT_FALSE(isShown("main.btn_page_up"));
  StageProbe::drag({250, 320}, {900, 320});
  step(1);
  EXPECT_EQ(text("main.label_title"), "Three become one");
  EXPECT_TRUE(isShown("main.btn_page_up") && isShown("main.btn_page_down"));
  StageProbe::tapAt({10, 10});
  EXPECT_EQ(topView(), "GraphicTutorialsView");
  tap("main.btn_close");

  open("GraphicTutorialsView", Value::map({{"id", "unknown"}}));
  EXPECT_EQ(topView(), "homeView");
}
