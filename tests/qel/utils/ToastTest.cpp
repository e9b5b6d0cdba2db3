#include <gtest/gtest.h>

#include "engine/stage/Stage.h"
#include "engine/stage/StageProbe.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/toast/GamePlayToastManager.h"
#include "qel/utils/toast/ToastEvent.h"
#include "tests/support/GameTest.h"

class ToastTest : public GameTest {
 protected:
  // Makes a panel of a feature. It can be seen while its toast is on show.
  Ref<BaseWidget> panel(std::string_view name) {
    auto node = make<Node>();
    node->setName(name);
    node->setContentSize({300, 60});
    return make<BaseWidget>(node.get());
  }
  std::string shown() {
    std::string names;
    for (const char* name : {"a", "b", "c"})
      if (Node* found = Stage::getRunningScene()->findDescendant(name); found && found->isShown()) names += name;
    return names;
  }
};

TEST_F(ToastTest, ANewTipTakesThePlaceOfTheOneOnShow) {
  dispatch(ShowTipEvent("First"));
  step(0.5);
  dispatch(ShowTipEvent("Second"));
  EXPECT_EQ(toast(), "Second");
  step(1.6);
  EXPECT_EQ(toast(), "Second");
  step(0.2);
  EXPECT_EQ(toast(), "");
}

TEST_F(ToastTest, ATipStaysAsLongAsReadingTakesInEachLanguage) {
  for (const char* words : {"Your club is too new for this duel. The next begins in 07:14:47.",
                            "クラブができたばかりなので、この決闘には出られません。",
                            "俱乐部刚成立，还不能参加这场对决。请等下一场开始。"}) {
    dispatch(ShowTipEvent(words));
    step(3.3);
    EXPECT_EQ(toast(), words);
    step(2);
    EXPECT_EQ(toast(), "");
  }
}

TEST_F(ToastTest, ATapSendsATipAwayThoughNeverUnseen) {
  const char* words = "Your club is too new for this duel. The next begins in 07:14:47.";
  for (const double tapAfter : {0.1, 2.0}) {
    dispatch(ShowTipEvent(words));
    step(tapAfter);
    StageProbe::tapAt({20, 20});
    step(std::max(0.0, 1.1 - tapAfter));
    EXPECT_EQ(toast(), words) << "with a tap after " << tapAfter << " s";
    step(0.8);
    EXPECT_EQ(toast(), "") << "with a tap after " << tapAfter << " s";
  }
}

TEST_F(ToastTest, NamesThatLookLikeMarkupStayNames) {
  dispatch(ShowTipEvent("<b>Ann & Bob"));
  EXPECT_EQ(toast(), "<b>Ann & Bob");
  dispatch(ShowTipEvent("<font size='30'>broken"));
  EXPECT_EQ(toast(), "<font size='30'>broken");
}

TEST_F(ToastTest, GamePlayToastsWaitTheirTurn) {
  auto a = panel("a"), b = panel("b"), c = panel("c");
  dispatch(DateBattleToastEvent(a.get()));
  dispatch(GamePlayToastEvent(b.get(), {.duration = 1}));
  dispatch(GamePlayToastEvent(c.get(), {.duration = 1}));
  step(5);
  EXPECT_EQ(shown(), "a") << "the toast must stay until it is removed";
  system<GamePlayToastManager>().removeToast();
  step(0.5);
  EXPECT_EQ(shown(), "b");
  step(1.5);
  EXPECT_EQ(shown(), "c");
}

TEST_F(ToastTest, AnotherSceneLeavesNoToastsBehind) {
  auto a = panel("a"), b = panel("b"), c = panel("c");
  dispatch(DateBattleToastEvent(a.get()));
  dispatch(GamePlayToastEvent(b.get()));
  game().switchToScene("mainScene");
  waitUntilAtRest();
  dispatch(GamePlayToastEvent(c.get()));
  step(0.5);
  EXPECT_EQ(shown(), "c");
}

struct TipSizeCase {
  const char* name;
  std::string text;
  Size background;
};

class TipSizeTest : public ToastTest, public testing::WithParamInterface<TipSizeCase> {};

TEST_P(TipSizeTest, TheBackgroundGrowsWithTheText) {
  Ref<Node> tip = tipView(GetParam().text);
  EXPECT_EQ(tip->getChildren()[0]->getContentSize(), GetParam().background);
}

INSTANTIATE_TEST_SUITE_P(Tips, TipSizeTest,
                         testing::Values(TipSizeCase{"Empty", "", {219, 47}},
                                         TipSizeCase{"TooLongForOneLine", std::string(100, 'm'), {564, 85}},
                                         TipSizeCase{"TwoShortLines", "m\nm", {249, 85}}),
                         [](const auto& info) { return std::string(info.param.name); });
