#include <gtest/gtest.h>

#include "foundation/dunmar/CustomTask.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/WaitingManager.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/PlayingMusic.h"
#include "qel/utils/qelAudio.h"
#include "tests/support/GameTest.h"
#include "vosk/View.h"

namespace {

std::string gSteps;

// Notes what the scene calls, with the view's name and the data: "a:enter5 ".
class MapMediator : public QelAreaViewMediator {
 public:
  void onRegister() override { note("register"); }
  void adjustLayout(const LayoutFrame&) override { note("layout"); }
  void enterWithData(const Value& data) override { note("enter", data); }
  Ref<dunmar::Task> buildUIAssetsPreloadTask() override { return gPreload; }
  void setupUIViewHierarchy(const Value& data) override { note("setup", data); }
  void didFinishLaunching(ViewTransitionType) override { note("finish"); }
  void resumeWithData(const Value& data) override { note("resume", data); }
  std::string getMusicId() const override {
    if (getViewName() == "quiet") return "";
    return getViewName() == "a" ? "Mus_Club" : "Mus_Arena_Battle";
  }
  void onRemove() override { note("remove"); }
  void onDispose() override {
    note("dispose");
    QelAreaViewMediator::onDispose();
  }

  static inline Ref<dunmar::Task> gPreload;

 private:
  void note(const char* step, const Value& data = {}) {
    if (!gSteps.empty()) gSteps += " ";
    gSteps += std::string(getViewName()) + ":" + step + data.asText();
  }
};

class ScenesTest : public GameTest {
 protected:
  ScenesTest() { addViews(); }
  ~ScenesTest() override { MapMediator::gPreload = nullptr; }
  void addViews() {
    for (const char* name : {"a", "b", "homeView", "quiet"}) addView<MapMediator>(name);
  }
  std::string steps() { return std::exchange(gSteps, {}); }
};

}  // namespace

TEST_F(ScenesTest, AScreenGoesThroughItsStepsAndTheOneBelowComesBack) {
  steps();
  open("a", 1);
  EXPECT_EQ(steps(), "a:register a:layout a:enter1 a:setup1 a:finish");
  open("b", 2);
  EXPECT_EQ(steps(), "b:register b:layout b:enter2 b:setup2 b:finish");
  scene().dismissView(scene().getTopView(), 3);
  EXPECT_EQ(steps(), "b:remove b:dispose a:resume3");
  EXPECT_EQ(topView(), "a");
}

TEST_F(ScenesTest, WhileAScreenLoadsItsPicturesTheOldOneStaysInSightAndTakesNoTouches) {
  open("a");
  Ref<dunmar::CustomTask> loading =
      make<dunmar::CustomTask>([](dunmar::CustomTask*) { return dunmar::TaskResult::pending(); });
  MapMediator::gPreload = loading;
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "b"));
  step(0.1);
  Node* old = scene().getLayer(SceneLayer::kAreas)->getChildren()[1].get();
  EXPECT_EQ(getViewName(old), "a");
  EXPECT_TRUE(old->isShown());
  EXPECT_TRUE(system<WaitingManager>().isWaiting());
  steps();

  // A missing picture doesn't keep the player from the screen.
  loading->reportError("no such picture");
  EXPECT_EQ(steps(), "b:setup a:remove a:dispose b:finish");
  EXPECT_TRUE(scene().getTopView()->isShown());
  EXPECT_FALSE(system<WaitingManager>().isWaiting());
}

TEST_F(ScenesTest, TwoSwitchesInARowLeaveOneScreen) {
  open("a");
  MapMediator::gPreload = make<dunmar::CustomTask>([](dunmar::CustomTask*) { return dunmar::TaskResult::pending(); });
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "b"));
  MapMediator::gPreload = nullptr;
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "a"));
  EXPECT_FALSE(system<WaitingManager>().isWaiting());
  scene().popView();
  EXPECT_EQ(topView(), "homeView");
}

TEST_F(ScenesTest, TheMusicIsThatOfTheScreenOnTop) {
  open("a");
  open("b");
  // This music already plays, since it is that of the screen "b". Playing it again only returns its handle.
  qelAudio::Handle arena = qelAudio::play("Mus_Arena_Battle");
  scene().popView();
  EXPECT_FALSE(qelAudio::isPlaying(arena));
  EXPECT_TRUE(qelAudio::isPlaying(qelAudio::play("Mus_Club")));

  restart({1136, 640});
  EXPECT_TRUE(qelAudio::isPlaying(qelAudio::play("Mus_Club")));
}

TEST_F(ScenesTest, AScreenWithoutMusicGoesOnWithTheMusicBeforeButNotWithABattles) {
  qelAudio::play("Mus_Arena_Battle");
  game().switchToScene("mainScene", {}, Value::map({{"viewName", "quiet"}}));
  waitUntilAtRest();
  EXPECT_EQ(qelAudio::getMusicId(), "Mus_Main_Scene");
  open("a");
  open("quiet");
  EXPECT_EQ(qelAudio::getMusicId(), "Mus_Club");
  open("b");
  scene().popView();
  EXPECT_EQ(qelAudio::getMusicId(), "Mus_Club") << "the music of the screen above must end when that screen is closed";
}

TEST_F(ScenesTest, TheHomeScreenLiesAtTheBottomAndIsMadeWhenItIsFirstSeen) {
  const Value data = Value::map({{"viewName", "a"}, {"isBackEntrance", true}});
  game().switchToScene("mainScene", {}, data);
  steps();
  waitUntilAtRest();
  EXPECT_EQ(topView(), "a");
  EXPECT_EQ(steps().find("homeView"), std::string::npos);

  dispatch(ViewEvent(EVT_SWITCH_VIEW, "b"));
  dispatch(ViewEvent(EVT_PUSH_VIEW, "a"));
  steps();
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "homeView", {}, 7));
  EXPECT_EQ(steps(),
            "a:remove a:dispose b:remove b:dispose homeView:register homeView:layout homeView:enter7 "
            "homeView:setup7 homeView:finish");
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "a"));
  scene().popView();
  scene().popView();
  EXPECT_EQ(topView(), "homeView");
  EXPECT_EQ(steps(), "a:register a:layout a:enter a:setup a:finish a:remove a:dispose homeView:resume");
}

TEST_F(ScenesTest, OfSeveralSceneSwitchesTheLastWinsAndScreensAskedForAfterItOpenThere) {
  open("a");
  steps();
  game().switchToScene("battleScene");
  dispatch(ViewEvent(EVT_PUSH_VIEW, "a"));
  game().switchToScene("mainScene", {}, Value::map({{"viewName", "b"}}));
  dispatch(ViewEvent(EVT_PUSH_VIEW, "a", {}, 5));
  EXPECT_EQ(steps(), "");
  waitUntilAtRest();
  EXPECT_EQ(
      steps(),
      "a:remove a:dispose b:register b:layout b:enter b:setup b:finish a:register a:layout a:enter5 a:setup5 a:finish");
  EXPECT_EQ(scene().getViewName(), "mainScene");
}

TEST_F(ScenesTest, AScreenThatFailsStillOpensAndCanBeLeft) {
  struct Broken : QelAreaViewMediator {
    void enterWithData(const Value&) override { throw std::runtime_error("no such hero"); }
  };
  addView<Broken>("broken");
  expectError("no such hero");
  open("broken");
  EXPECT_EQ(topView(), "broken");
  scene().popView();
  EXPECT_EQ(topView(), "homeView");
}

TEST_F(ScenesTest, AnUnknownScreenOrSceneIsAnErrorAndThePlayerStaysWhereHeIs) {
  expectError("no module brings the view \"nowhereView\"");
  open("nowhereView");
  EXPECT_EQ(topView(), "homeView");
  expectError("no module brings the scene \"nowhereScene\"");
  game().switchToScene("nowhereScene");
  waitUntilAtRest();
  EXPECT_EQ(topView(), "homeView");
}
