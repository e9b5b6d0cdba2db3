#include <gtest/gtest.h>

#include "engine/nodes/Node.h"
#include "qel/base/view/FitView.h"
#include "vosk/BaseViewMediator.h"
#include "vosk/View.h"

struct FitCase {
  const char* name;
  LayoutFrame frame;
  float middleX, rightX, topY;  // where the parts stand on the screen
};

class FitViewTest : public testing::TestWithParam<FitCase> {};

TEST_P(FitViewTest, PartsKeepTheirDistanceToTheMiddleOrTheirSide) {
  Ref<Node> view = make<Node>();
  nameView(*view, "mapView", "asset/ui/map.csb");
  view->setContentSize({1136, 640});
  auto addPart = [&](Vec2 position, Value ref) {
    Ref<Node> part = make<Node>();
    part->setPosition(position);
    part->setUserValue("ref", std::move(ref));
    view->addChild(part);
    return part;
  };
  Ref<Node> middle = addPart({568, 320}, {});
  Ref<Node> corner = addPart({1126, 630}, Value::list({1, 1}));
  fitView(*view, GetParam().frame);
  fitView(*view, GetParam().frame);
  EXPECT_EQ(middle->getWorldBox().x, GetParam().middleX);
  EXPECT_EQ(corner->getWorldBox().x, GetParam().rightX);
  EXPECT_EQ(corner->getWorldBox().y, GetParam().topY);
}

INSTANTIATE_TEST_SUITE_P(FitView, FitViewTest,
                         testing::Values(FitCase{"Design", {{0, 0, 1136, 640}}, 568, 1126, 630},
                                         FitCase{"Wide", {{0, 0, 1386, 640}}, 693, 1376, 630},
                                         FitCase{"NotchAtTheLeft", {{0, 0, 1386, 640}, 80, 0}, 733, 1376, 630},
                                         FitCase{"Narrow", {{0, 0, 1136, 852}}, 568, 1126, 842}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST(FitView, ASmallViewGoesToTheMiddleOfTheSafeArea) {
  Ref<Node> view = make<Node>();
  nameView(*view, "tipView", "asset/ui/tip.csb");
  view->setContentSize({400, 200});
  fitView(*view, {{0, 0, 1386, 640}, 80, 0});
  EXPECT_EQ(view->getWorldBox(), (Rect{533, 220, 400, 200}));
}

TEST(FitView, ATemplatesCopiesBeginAtTheirNewParent) {
  Ref<Node> view = make<Node>(), row = make<Node>();
  nameView(*view, "mapView", "asset/ui/map.csb");
  view->setContentSize({1136, 640});
  row->setName("clone_row");
  view->addChild(row);
  fitView(*view, {{0, 0, 1386, 640}});
  EXPECT_EQ(row->getPosition(), (Vec2{0, 0}));
}
