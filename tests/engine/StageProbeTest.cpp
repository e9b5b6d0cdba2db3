#include "engine/StageProbe.h"

#include "StageTest.h"
#include "engine/Widgets.h"

using StageProbeTest = StageTest;

TEST_F(StageProbeTest, TapsWhatAPlayerCouldTapAndSaysWhyNot) {
  Ref<Node> main = add({0, 0}, {1136, 640});
  main->setName("main");
  int clicks = 0;
  Ref<Button> button = make<Button>();
  button->setName("btn");
  button->setContentSize({100, 40});
  button->setPosition(200, 200);
  button->addTouchEventListener([&](Node*, TouchEventType type) { clicks += type == TouchEventType::kEnded; });
  main->addChild(button);
  StageProbe::tap("main.btn");
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(StageProbe::describe(*main), "Node main at 0,0 size 1136x640\n  Button btn at 150,180 size 100x40\n");

  auto problem = [](std::string_view path) -> std::string {
    try {
      StageProbe::tap(path);
    } catch (const std::runtime_error& error) {
      return error.what();
    }
    return "";
  };
  EXPECT_EQ(problem("main.button"), "no \"main.button\": main has btn");
  Ref<Node> mask = add({0, 0}, {1136, 640});
  mask->setName("mask");
  mask->setTouchEnabled(true);
  EXPECT_EQ(problem("main.btn"), "can't tap \"scene.main.btn\": \"scene.mask\" would take the touch");
  main->setVisible(false);
  EXPECT_EQ(problem("main.btn"), "can't tap \"scene.main.btn\": it is hidden");
}
