#include <gtest/gtest.h>

#include "engine/stage/Stage.h"
#include "engine/stage/StageProbe.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/ViewEvents.h"
#include "tests/support/GameTest.h"

namespace {

class PopupsTest : public GameTest {
 protected:
  void ask(const Value& data) { open("alertView", data); }

  Vec2 middleOf(std::string_view path) {
    Rect box = node(path).getWorldBox();
    return box.middle();
  }

  const Value _question = Value::map({{"title", "Leave?"},
                                      {"content", "The fight is <font color='#ff0000'>lost</font> then."},
                                      {"sureBtn", Value::map({{"btnText", "Leave"}})},
                                      {"cancelBtn", Value::map()}});
};

}  // namespace

TEST_F(PopupsTest, AnAlertAsksAndAnswers) {
  ask(_question);
  takePicture("alert");
  EXPECT_EQ(text("main.btn_sure"), "Leave");
  EXPECT_EQ(text("main.btn_cancel"), "Cancel");
  tap("main.btn_sure");
  EXPECT_TRUE(isConfirmed(getCloseData()));

  ask(Value::map({{"title", "Hi"}, {"notMaskClose", true}}));
  EXPECT_FALSE(isShown("main.btn_cancel"));
  StageProbe::tapAt({5, 5});
  waitUntilAtRest();
  EXPECT_EQ(topView(), "alertView");
  scene().closeTopPopupView();
  EXPECT_EQ(getCloseData()["response"].text(), AlertResponse::kClose);
}

TEST_F(PopupsTest, ATapBesideClosesATapOnItDoesNot) {
  ask(_question);
  StageProbe::tapAt(middleOf("main.content"));
  waitUntilAtRest();
  EXPECT_EQ(topView(), "alertView");
  StageProbe::tapAt({5, 5});
  waitUntilAtRest();
  EXPECT_EQ(topView(), "homeView");
}

TEST_F(PopupsTest, TheFirstCloseCountsAndAClosingPopupTakesNoTouches) {
  int answers = 0;
  dispatch(PopupEvent("alertView", _question, [&](const Value&) { ++answers; }));
  waitUntilAtRest();
  const Vec2 sure = middleOf("main.btn_sure");
  for (int i = 0; i < 5; ++i) {
    StageProbe::tapAt(sure);
    Stage::step(0.02);
  }
  EXPECT_EQ(answers, 1);
  EXPECT_FALSE(scene().closeTopPopupView());
  waitUntilAtRest();
  EXPECT_TRUE(scene().getLayer(SceneLayer::kPopups)->getChildren().empty());
}

TEST_F(PopupsTest, PopupsOfAnOldSceneGoWithoutAskingTheirOpeners) {
  ask(_question);
  game().switchToScene("mainScene");
  waitUntilAtRest();
  EXPECT_EQ(topView(), "homeView");
  EXPECT_TRUE(getCloseData().isNothing());
}
