/*
 * Drives lists and page views with touches, wheel turns and frames, and checks where their content
 * and items end up. The inner container's y is the main measure: it is the view's height minus the
 * content's height at the top of a list, and 0 at its end. Items write their names into a shared
 * string when clicked, which shows whether a touch became a click or a scroll. Movement needs
 * frames, so tests step the stage before they look at a glide or a bounce.
 */
#include <stdexcept>

#include "StageTest.h"
#include "engine/widgets/ScrollViews.h"
#include "tests/EveryTest.h"

namespace {

class ScrollViewsTest : public StageTest {
 protected:
  // Makes a list of items that are 200 wide and 50 high. Their names are "item0", "item1" and so on.
  Ref<ListView> makeList(int count, Size size = {200, 200}) {
    Ref<ListView> list = make<ListView>();
    list->setContentSize(size);
    list->setName("list");
    for (int i = 0; i < count; ++i) list->pushItem(makeItem(std::to_string(i)));
    scene->addChild(list);
    return list;
  }
  Ref<Node> makeItem(std::string_view name) {
    Ref<Node> item = make<Node>();
    item->setName("item" + std::string(name));
    item->setContentSize({200, 50});
    item->setTouchEnabled(true);
    item->addTouchEventListener([this](Node* sender, TouchEventType type) {
      if (type == TouchEventType::kEnded) clicked += sender->getName() + " ";
    });
    return item;
  }
  // Moves the finger in ten equal parts with a frame after each, so the list sees a speed and not
  // one jump. With letGo false the finger stays down, and the caller decides how the touch goes
  // on.
  static void drag(Vec2 from, Vec2 to, bool letGo = true) {
    Stage::touch(TouchEventType::kBegan, from);
    for (int i = 1; i <= 10; ++i) {
      Stage::touch(TouchEventType::kMoved, from + (to - from) * (static_cast<float>(i) / 10));
      Stage::step(1 / 30.0);
    }
    if (letGo) Stage::touch(TouchEventType::kEnded, to);
  }
  // Lets three seconds pass, which the tests take as enough for a glide, a bounce or a turning
  // page to end.
  static void rest() {
    for (int i = 0; i < 90; ++i) Stage::step(1 / 30.0);
  }

  std::string clicked;
};

}  // namespace

TEST_F(ScrollViewsTest, AListStartsAtItsTopAndPlacesItemsAtOnce) {
  Ref<ListView> list = makeList(10);
  list->setItemSpacing(10);
  // Ten items of 50 and nine gaps of 10 make 590. No frame has been stepped, so the layout must be
  // up to date when it is asked for.
  EXPECT_EQ(list->getInnerContainerSize(), (Size{200, 590}));
  EXPECT_EQ(list->getInnerContainerPosition().y, 200 - 590);
  EXPECT_EQ(list->getItem(0)->getWorldBox(), (Rect{0, 150, 200, 50}));
  // A cell that grows moves the cells below it, and its top stays where it is.
  list->getItem(0)->setContentSize({200, 80});
  // The first cell now reaches from 120 to 200. Below it come the gap of 10 and the next cell,
  // from 60 to 110.
  EXPECT_EQ(list->getItem(1)->getWorldBox(), (Rect{0, 60, 200, 50}));
  list->insertItem(makeItem("new"), 0);
  // After the insertion the order is new, item0, item1, item2. Removing index 2 takes out item1,
  // so index 2 is item2 in the clone too.
  list->removeItem(2);
  EXPECT_EQ(list->getItem(0)->getName(), "itemnew");
  EXPECT_EQ(list->clone()->child("2")->getName(), "item2");

  // A list that was never drawn starts at its top even after it has become higher.
  list = makeList(10);
  list->setContentSize({200, 300});
  EXPECT_EQ(list->getInnerContainerPosition().y, 300 - 500);
}

TEST_F(ScrollViewsTest, TheWheelMovesTheListUnderThePointerUnlessItIsCovered) {
  Ref<ListView> list = makeList(10);
  const auto travelAfter = [&](std::initializer_list<float> notches, Vec2 pointer = {100, 100}) {
    for (float down : notches) Stage::turnWheel({0, down}, pointer);
    rest();
    // The list starts at 200 - 500 = -300, so adding 300 gives the way it has moved from its top,
    // from 0 to 300.
    return list->getInnerContainerPosition().y + 300;
  };
  // Two notches move the list by 180, which is 90 for one.
  EXPECT_EQ(travelAfter({1, 1}), 180);
  // The pointer is to the right of the list, so the list stays at 180.
  EXPECT_EQ(travelAfter({1}, {300, 100}), 180);
  // Five notches would lead far past the end at 300. The goal stops there, so the notch back
  // counts from 300 and gives 210, although no frame ran in between.
  EXPECT_EQ(travelAfter({5, -1}), 210);
  Ref<Node> cover = makeItem("cover");
  cover->setContentSize({200, 200});
  scene->addChild(cover);
  // The cover takes touches, so it also keeps the wheel from the list below.
  EXPECT_EQ(travelAfter({-1}), 210);
  EXPECT_EQ(clicked, "");
}

TEST_F(ScrollViewsTest, ASpinOfTheWheelTurnsOnePage) {
  Ref<PageView> pages = make<PageView>();
  pages->setContentSize({200, 50});
  for (const char* name : {"a", "b", "c"}) pages->addPage(makeItem(name));
  scene->addChild(pages);
  // The notches come in consecutive frames and count as one spin. There are three pages, so a
  // second turn would show as page 2.
  for (int i = 0; i < 4; ++i) {
    Stage::turnWheel({0, 1}, {100, 25});
    Stage::step(1 / 30.0);
  }
  rest();
  EXPECT_EQ(pages->getCurrentPage(), 1);
}

TEST_F(ScrollViewsTest, AFewItemsStandAtTheTop) {
  Ref<ListView> list = makeList(1);
  EXPECT_EQ(list->getItem(0)->getWorldBox(), (Rect{0, 150, 200, 50}));
  list->setDirection(ScrollDirection::kHorizontal);
  // Sideways lists centre an item in their height: (200 - 50) / 2 = 75.
  EXPECT_EQ(list->getItem(0)->getWorldBox(), (Rect{0, 75, 200, 50}));
}

TEST_F(ScrollViewsTest, ADragScrollsInsteadOfClicking) {
  Ref<ListView> list = makeList(20);
  // Two points of movement still count as a click.
  drag({100, 175}, {100, 177});
  EXPECT_EQ(std::exchange(clicked, ""), "item0 ");
  int scrolls = 0;
  list->setScrollHandler([&] { ++scrolls; });
  drag({100, 20}, {100, 120}, false);
  EXPECT_GT(scrolls, 0);
  // The list starts at -800. Of the finger's 100 points more than 70 must arrive, which leaves
  // room for the part used up before the drag is recognised.
  EXPECT_GT(list->getInnerContainerPosition().y, -800 + 70);
  Stage::touch(TouchEventType::kEnded, {100, 120});
  EXPECT_EQ(clicked, "");
  // When the finger has let go, the list glides on and comes to rest.
  float atRelease = list->getInnerContainerPosition().y;
  rest();
  EXPECT_GT(list->getInnerContainerPosition().y, atRelease + 10);
  // A list at rest must not go on calling its handler.
  scrolls = 0;
  rest();
  EXPECT_EQ(scrolls, 0);
}

TEST_F(ScrollViewsTest, PulledPastItsEndAListComesBack) {
  Ref<ListView> list = makeList(10);
  list->scrollToPercentVertical(100, 0);
  drag({100, 20}, {100, 190});
  // The list already stood at its end, so whatever is above 0 here is the pull past it.
  EXPECT_GT(list->getInnerContainerPosition().y, 35);
  rest();
  EXPECT_EQ(list->getInnerContainerPosition().y, 0);
  list->setBounceEnabled(false);
  drag({100, 20}, {100, 190});
  EXPECT_EQ(list->getInnerContainerPosition().y, 0);
}

TEST_F(ScrollViewsTest, TheInnerViewScrollsUnlessTheFingerGoesTheOtherWay) {
  Ref<PageView> pages = make<PageView>();
  pages->setContentSize({200, 200});
  scene->addChild(pages);
  Ref<ListView> list = makeList(20);
  // Changing the parent makes the list the first page, so the page view and the list now compete
  // for the same finger.
  list->changeParent(pages.get());
  Ref<Node> second = makeItem("second");
  second->setContentSize({200, 200});
  pages->addPage(second);
  std::vector<int> turned;
  pages->setTurnHandler([&](int page) { turned.push_back(page); });

  // The finger goes 100 up and only 5 across, so the list takes it. The second drag goes 90 across
  // and 10 up, so the page view does.
  drag({100, 20}, {105, 120});
  rest();
  EXPECT_GT(list->getInnerContainerPosition().y, -800);
  EXPECT_TRUE(turned.empty());
  drag({150, 100}, {60, 110});
  rest();
  EXPECT_EQ(turned, (std::vector<int>{1}));
  EXPECT_EQ(second->getWorldBox(), (Rect{0, 0, 200, 200}));
  pages->jumpToPage(0);
  EXPECT_EQ(pages->getCurrentPage(), 0);
  // A jump made by code changes the page without calling the turn handler.
  EXPECT_EQ(turned.size(), 1u);
  EXPECT_EQ(clicked, "");
}

TEST_F(ScrollViewsTest, ASliderInAListKeepsTheFinger) {
  class Knob : public Node {
   public:
    Knob() { setHoldingTouches(true); }
  };
  Ref<ListView> list = makeList(20);
  Ref<Node> knob = make<Knob>();
  knob->setContentSize({200, 50});
  knob->setTouchEnabled(true);
  list->getItem(0)->addChild(knob);
  drag({100, 175}, {100, 20});
  // This is checked without rest(). The finger pulls down at the top of the list, so a list that
  // had moved would bounce back and hide it.
  EXPECT_EQ(list->getInnerContainerPosition().y, -800);
}

TEST_F(ScrollViewsTest, ScrollsToAnItemInTime) {
  Ref<ListView> list = makeList(20);
  list->scrollToItem(5, 0.5f, false);
  Stage::step(0.25);
  // Five items of 50 are 250 points to go, and half the time must bring half of them.
  EXPECT_NEAR(list->getInnerContainerPosition().y, -800 + 125, 0.1);
  Stage::step(0.25);
  EXPECT_EQ(list->getItem(5)->getWorldBox().top(), 200);
  list->jumpToItem(19);
  // The last item can't reach the top of the view because nothing follows it, so the list stops at
  // its end.
  EXPECT_EQ(list->getInnerContainerPosition().y, 0);
}

TEST_F(ScrollViewsTest, CaughtPastItsEndAListDoesNotJump) {
  Ref<ListView> list = makeList(10);
  list->scrollToPercentVertical(100, 0);
  drag({100, 20}, {100, 190});
  Stage::step(1 / 30.0);
  float caught = list->getInnerContainerPosition().y;
  // The catch means something only while the list is still on its way back from beyond its end.
  ASSERT_GT(caught, 20);
  Stage::touch(TouchEventType::kBegan, {100, 100});
  Stage::touch(TouchEventType::kMoved, {100, 108});
  Stage::touch(TouchEventType::kMoved, {100, 109});
  // Taking hold of the list must go on from where it is, not from the end it was returning to.
  EXPECT_NEAR(list->getInnerContainerPosition().y, caught, 1);
}

TEST_F(ScrollViewsTest, AHandlerThatThrowsLeavesNoFingerBehind) {
  expectError("broken");
  Ref<ListView> list = makeList(20);
  list->setScrollHandler([] { throw std::runtime_error("broken"); });
  drag({100, 20}, {100, 120});
  list->setScrollHandler({});
  rest();
  // Brings item0 back under the point that is touched next. The click then shows that the earlier
  // touch was ended in spite of the exception.
  list->jumpToItem(0);
  drag({100, 175}, {100, 176});
  EXPECT_EQ(clicked, "item0 ");
}

TEST_F(ScrollViewsTest, LeavingTheStageInTheMiddleOfADragIsSafe) {
  Ref<ListView> list = makeList(20);
  drag({100, 20}, {100, 120}, false);
  scene->removeAllChildren();
  // Gives up the test's own reference while the finger is still down. The touches that follow must
  // cope with a list that has left the stage; the test passes if nothing breaks.
  list = nullptr;
  Stage::touch(TouchEventType::kMoved, {100, 130});
  Stage::touch(TouchEventType::kEnded, {100, 130});
  rest();
}
