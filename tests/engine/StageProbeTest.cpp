/*
 * Checks that StageProbe finds nodes by a path of names, taps them as a player would and explains
 * why a tap is impossible. A tap goes through the stage's touches, so a node that is hidden or
 * covered is refused with an exception whose text the tests compare word for word. Something
 * outside a list's view is first scrolled into it.
 */
#include <gmock/gmock.h>

#include <stdexcept>

#include "StageTest.h"
#include "engine/stage/StageProbe.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"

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
  // The button's position is its centre, while the description gives the lower left corner: 200 -
  // 50 = 150 and 200 - 20 = 180.
  EXPECT_EQ(StageProbe::describe(*main), "Node main at 0,0 size 1136x640\n  Button btn at 150,180 size 100x40\n");

  // Turns the exception of a failed tap into its text; an empty text means that the tap went
  // through.
  auto problem = [](std::string_view path) -> std::string {
    try {
      StageProbe::tap(path);
    } catch (const std::runtime_error& error) {
      return error.what();
    }
    return "";
  };
  EXPECT_EQ(problem("main.button"), "no \"main.button\": main has btn");

  // The popup gets a "main" of its own, so the same path can lead to two places.
  const Ref<Node> popup = add({0, 0}, {10, 10}), itsMain = add({0, 0}, {10, 10}, popup.get()),
                  close = add({0, 0}, {10, 10}, itsMain.get());
  itsMain->setName("main");
  close->setName("close");
  EXPECT_EQ(&StageProbe::find("main.close", popup.get()), close.get());
  // The popup's main has no "btn", so the search falls back to the scene. If that fails too, the
  // message below names the children found in the popup.
  EXPECT_EQ(&StageProbe::find("main.btn", popup.get()), button.get());
  EXPECT_THAT([&] { StageProbe::find("main.button", popup.get()); },
              testing::ThrowsMessage<std::runtime_error>("no \"main.button\": main has close"));

  // The mask is added after main and so lies above it; as it takes touches, the button can't be
  // reached.
  Ref<Node> mask = add({0, 0}, {1136, 640});
  mask->setName("mask");
  mask->setTouchEnabled(true);
  EXPECT_EQ(problem("main.btn"), "can't tap \"scene.main.btn\": \"scene.mask\" would take the touch");
  main->setVisible(false);
  // The mask is still there, so being hidden is reported before being covered.
  EXPECT_EQ(problem("main.btn"), "can't tap \"scene.main.btn\": it is hidden");
}

TEST_F(StageProbeTest, ScrollsToWhatItTaps) {
  Ref<ListView> list = make<ListView>();
  list->setName("list");
  list->setContentSize({200, 100});
  std::string tapped;
  for (int i = 0; i < 50; ++i) {
    Ref<Node> item = make<Node>();
    item->setContentSize({200, 40});
    item->setTouchEnabled(true);
    // The number is captured by value because the loop variable has moved on by the time of the
    // tap.
    item->addTouchEventListener([&, i](Node*, TouchEventType type) {
      if (type == TouchEventType::kEnded) tapped += std::to_string(i) + " ";
    });
    list->pushItem(item);
  }
  scene->addChild(list);
  // The items have no names, so the path uses their index. Item 30 begins 1200 points below the
  // top of a view that is 100 high, and item 0 then needs the way back.
  StageProbe::tap("list.30");
  StageProbe::tap("list.0");
  EXPECT_EQ(tapped, "30 0 ");
}
