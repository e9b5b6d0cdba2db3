#include <gmock/gmock.h>

#include "engine/widgets/Widgets.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "tests/support/GameTest.h"
#include "tests/support/ScreenFaults.h"

// The test of every view relies on `findScreenFaults`, so that function has to see these common faults.
TEST_F(GameTest, SlipsOfALayoutAreSeen) {
  using Spoil = void (*)(Button & first, Button & second);
  const std::pair<Spoil, const char*> cases[] = {
      {[](Button& a, Button&) { a.setTitleText("A caption that is far too long for it"); }, "runs out of"},
      {[](Button& a, Button&) {
         a.getTitle()->setTextArea({60, 24}), a.setTitleText("Two or three lines");
       },
       "more lines"},
      {[](Button& a, Button&) { a.setTitleText("Shop_Buy"); }, "raw"},
      {[](Button& a, Button&) { a.setTitleText("${num}"); }, "raw"},
      {[](Button& a, Button&) { a.setPosition(1130, 300); }, "off the window"},
      {[](Button& a, Button& b) {
         b.setPosition(a.getPosition() + Vec2{40, 0});
       },
       "lies under"},
      {[](Button& a, Button& b) { a.setTitleText("Sell all"), b.setTitleText("Buy one"), b.setPosition(340, 300); },
       "runs into"},
  };
  addView<QelAreaViewMediator>("blankView");
  for (const auto& [spoil, fault] : cases) {
    open("blankView");
    Node& view = *scene().getTopView();
    auto first = make<Button>("btn_blue.png"), second = make<Button>("btn_blue.png");
    first->setPosition(300, 300);
    second->setPosition(600, 300);
    view.addChild(first);
    view.addChild(second);
    EXPECT_THAT(findScreenFaults(view), testing::IsEmpty());
    spoil(*first, *second);
    EXPECT_THAT(findScreenFaults(view), testing::Contains(testing::HasSubstr(fault)));
  }
}
