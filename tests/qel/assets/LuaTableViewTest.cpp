#include "engine/stage/StageProbe.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "tests/engine/StageTest.h"

// A table of 400 x 300 points, with rows of 400 x 50 that show their number.
class LuaTableViewTest : public StageTest {
 protected:
  LuaTableViewTest() {
    place = add({300, 100}, {400, 300});
    row = make<Node>();
    row->setContentSize({400, 50});
    auto label = make<Text>("", 20);
    label->setName("label");
    row->addChild(label);
    auto button = make<Button>("btn_blue.png");
    button->setName("btn");
    button->setContentSize({100, 40});
    button->setPosition(300, 25);
    row->addChild(button);
  }

  LuaTableView* show(size_t rows, TableSource source = {}) {
    count = rows;
    source.cellNumFunc = [this] { return count; };
    source.cellTemplate = row;
    source.fillCell = [this](Node* cell, int index) {
      ++fills;
      cell->setText("label", std::to_string(index));
      cell->child("btn")->addTouchEventListener([this, index](Node*, TouchEventType type) {
        if (type == TouchEventType::kEnded) tapped = index;
      });
    };
    LuaTableView* table = LuaTableView::placeOn(place.get(), std::move(source));
    table->setName("list");
    Stage::step(0);
    return table;
  }
  static void rest() {
    for (int i = 0; i < 60; ++i) Stage::step(1 / 30.0);
  }
  static std::string textOf(LuaTableView* table, int index) {
    Node* cell = table->cellAtIndex(index);
    return cell ? cell->child<Text>("label")->getString() : "-";
  }

  Ref<Node> place, row;
  size_t count = 0;
  int fills = 0, tapped = -1;
};

TEST_F(LuaTableViewTest, OnlyWhatIsSeenExists) {
  LuaTableView* table = show(10000);
  EXPECT_EQ(fills, 6);
  EXPECT_EQ(table->getContentOffset(), (Vec2{0, 300 - 10000 * 50}));
  table->scrollToCell(5000);
  EXPECT_EQ(table->getFirstIndex(), 5000);
  EXPECT_EQ(textOf(table, 5003), "5003");
  EXPECT_EQ(textOf(table, 4999), "-");
  EXPECT_LE(table->getContainer()->getChildren().size(), 7u);

  StageProbe::tap("list.5002.btn");
  EXPECT_EQ(tapped, 5002);
}

TEST_F(LuaTableViewTest, TheWheelAsksOnceForMoreAtTheEnd) {
  int pages = 0;
  LuaTableView* table = show(12, {.nextPageFunc = [&] { ++pages; }});
  Stage::turnWheel({0, 1}, {400, 200});
  EXPECT_EQ(pages, 0);
  for (int i = 0; i < 20; ++i) Stage::turnWheel({0, 1}, {400, 200});
  rest();
  EXPECT_EQ(table->getContentOffset().y, 0);
  EXPECT_EQ(pages, 1);
}

TEST_F(LuaTableViewTest, AFingerMovesItByRowsAndPastTheEndAsksForMore) {
  int pages = 0;
  LuaTableView* table = show(8, {.nextPageFunc = [&] { ++pages; }});
  StageProbe::drag({400, 150}, {400, 250});
  EXPECT_EQ(tapped, -1);
  EXPECT_GT(table->getFirstIndex(), 0);
  rest();
  EXPECT_EQ(table->getContentOffset().y, 0);
  EXPECT_EQ(pages, 0);

  StageProbe::drag({400, 120}, {400, 380});
  EXPECT_EQ(pages, 1);
  rest();
  count = 20;
  table->reloadData(true);
  EXPECT_EQ(table->getFirstIndex(), 2) << "the list must stay where the player has left it";
  table->scrollToCell(19);
  EXPECT_EQ(textOf(table, 19), "19");
}

TEST_F(LuaTableViewTest, RowsMayHaveAnyHeight) {
  LuaTableView* table = show(100, {.cellSizeFunc = [](int index) {
                               return Size{400, index == 0 ? 0.f : index % 2 ? 50.f : 100.f};
                             }});
  table->scrollToCell(51);
  EXPECT_EQ(table->getFirstIndex(), 51);
  Rect box = table->cellAtIndex(51)->getWorldBox();
  EXPECT_EQ(box.top(), 400) << "the row must stand at the view's upper edge";
}

TEST_F(LuaTableViewTest, ATouchEndsTheEntrance) {
  LuaTableView* table = show(10, {.viewStyle = TableViewShowStyle::kOffHeightCell});
  table->reloadDataWithAnim();
  Stage::step(0.05);
  EXPECT_LT(table->cellAtIndex(3)->getColorTransform().a, 1);
  Stage::touch(TouchEventType::kBegan, {400, 300});
  EXPECT_EQ(table->cellAtIndex(3)->getColorTransform().a, 1);
  EXPECT_EQ(table->cellAtIndex(0)->getWorldBox().top(), 400);
  Stage::touch(TouchEventType::kEnded, {400, 300});
}

TEST_F(LuaTableViewTest, RowsThatComeIntoSightDuringTheEntranceAreSeen) {
  LuaTableView* table = show(100, {.viewStyle = TableViewShowStyle::kFadeIn});
  table->reloadDataWithAnim();
  table->scrollToCell(50);
  rest();
  EXPECT_EQ(table->cellAtIndex(52)->getColorTransform().a, 1);
}
