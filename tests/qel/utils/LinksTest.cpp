#include <gtest/gtest.h>

#include <tuple>

#include "engine/stage/Stage.h"
#include "foundation/Json.h"
#include "host/App.h"
#include "qel/utils/KeyBoardResponder.h"
#include "qel/utils/WaitingView.h"
#include "qel/utils/links/LinkResponder.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "tests/support/GameTest.h"

struct LinkCase {
  const char* name;
  const char* url;
  const char* params;  // "-" if the text is no link
};

class LinkTest : public testing::TestWithParam<LinkCase> {};

TEST_P(LinkTest, IsReadAsWritten) {
  UrlEntryManage::Link link = UrlEntryManage::resolveUrlWithUserData(GetParam().url);
  EXPECT_EQ(link ? writeJson(link.params) : "-", GetParam().params);
}

INSTANTIATE_TEST_SUITE_P(Links, LinkTest,
                         testing::Values(LinkCase{"Parameters", " view://SourceView&viewType=popup&tabType=2 ",
                                                  R"({"viewType":"popup","tabType":"2"})"},
                                         LinkCase{"EitherSeparator", "view://SourceView?x=007&y=2.5",
                                                  R"({"x":"007","y":"2.5"})"},
                                         LinkCase{"EmptyValueEnds", "view://SourceView?k=&m=1", "{}"},
                                         LinkCase{"EqualsInAValue", "view://SourceView?k=1=2", R"({"k":"1=2"})"},
                                         LinkCase{"AmpersandInAKey", "view://SourceView?p&q=1", R"({"p&q":"1"})"},
                                         LinkCase{"ViewThatNobodyMayLink", "view://alertView?viewType=popup", "-"},
                                         LinkCase{"UnknownView", "view://NoSuchView", "-"},
                                         LinkCase{"OtherAddress", "https://example.org", "-"}),
                         [](const auto& info) { return std::string(info.param.name); });

class LinksTest : public GameTest {};

TEST_F(LinksTest, LeadToTheirViewOrOutOfTheGame) {
  auto& anybody = system<KeyBoardResponder>();
  openUrl(anybody, "view://SourceView?id=IR_Gold");
  waitUntilAtRest();
  EXPECT_NE(topView(), "SourceView") << "a link without a view type must open nothing by itself";
  openUrl(anybody, "view://SourceView?id=IR_Gold&viewType=popup");
  waitUntilAtRest();
  EXPECT_EQ(topView(), "SourceView");
  EXPECT_EQ(text("main.txt_name"), "Gold");

  app::takeShown();
  dispatch(Event(EVT_OPENURL, Value::map({{"url", "https://example.org/news"}})));
  openUrl(anybody, "file:///etc/passwd");
  EXPECT_EQ(writeJson(app::takeShown()), R"([{"url":"https://example.org/news"}])");
}

TEST_F(LinksTest, OnlyTheCallerGivesAPopupItsDelegate) {
  int closed = 0;
  Value::Function willClose = [&](const Value&) { return Value(++closed); };
  for (const Value& extraData : {Value(), Value::map({{"delegate", willClose}})}) {
    openUrl(system<KeyBoardResponder>(), "view://SourceView?id=IR_Gold&viewType=popup&delegate=me", extraData);
    waitUntilAtRest();
    pressBack();
    EXPECT_EQ(topView(), "homeView");
  }
  EXPECT_EQ(closed, 1);
}

TEST_F(LinksTest, TheBackKeyClosesPopupsThenAsksToQuit) {
  open("SourceView", parseJson(R"({"id":"IR_Gold"})"));
  system<WaitingView>().show(WaitingStyle::kLoading);
  pressBack();
  EXPECT_EQ(topView(), "SourceView") << "the back key must do nothing while the game waits";
  system<WaitingView>().hide();

  bool isGuiding = true;
  system<KeyBoardResponder>().setBackKeyFilter([&] { return isGuiding; });
  pressBack();
  EXPECT_EQ(topView(), "SourceView") << "the back key must do nothing during a guide";
  isGuiding = false;

  pressBack();
  EXPECT_EQ(topView(), "homeView");
  pressBack();
  EXPECT_EQ(topView(), "alertView");
}

TEST_F(LinksTest, SpaceGoesOnWhereATapAnywhereWouldOnceItCouldBeSeen) {
  const auto pressSpace = [] {
    for (const bool isPressed : {true, false}) Stage::key(kKeySpace, isPressed);
  };
  for (const auto& [view, data, next] :
       {std::tuple("getRewardView", R"({"rewards":[{"code":"IR_Gold","amount":500}]})", "homeView"),
        {"alertView", R"({"title":"Buy","content":"Really?"})", "alertView"}}) {
    step(1);
    open(view, parseJson(data));
    pressSpace();
    step(2);
    EXPECT_EQ(topView(), view);
    pressSpace();
    step(1);
    EXPECT_EQ(topView(), next);
  }
}
