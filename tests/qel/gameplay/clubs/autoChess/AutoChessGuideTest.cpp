#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessPvpSystem.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessRTPVPController.h"
#include "tests/qel/gameplay/lobby/guide/GuideTest.h"

namespace {

class AutoChessGuideTest : public GuideTest {
 protected:
  AutoChessGuideTest() : GuideTest(kVeteran) {}

  void forget(const std::string& guide) {
    server->perform([&] { player().erase({"customData", "guide#" + guide}); });
    logInAgain();
    allowGuides();
  }
  void beginGuidedMatch() {
    forget("battleChessPvp");
    system<BattleChessPvpSystem>().setPopupNewSeasonView();
    open("BattleChessPvpMainView");
    waitForServer();
    tapAndWait("main.btn_match");
  }
  void followLights(int count) {
    for (int light = 1; light <= count; ++light) {
      ASSERT_TRUE(playUntil([this] { return findLight() != nullptr; })) << "light " << light << "\n" << screen();
      step(0.5);
      takePicture(std::string(testing::UnitTest::GetInstance()->current_test_info()->name()) + std::to_string(light));
      tapLight();
      waitForServer();
      step(0.1);
    }
  }
};

}  // namespace

TEST_F(AutoChessGuideTest, LeadsThroughThePicturesIntoARun) {
  forget("autoChessGuide");
  followLights(6);
  EXPECT_EQ(topView(), "BattleChessReadyView");
  EXPECT_TRUE(playUntil([this] { return guides().isSaved("autoChessGuide"); }));
}

TEST_F(AutoChessGuideTest, ItsPicturesAreNotDarkenedAndWhoClosesThemIsLedOn) {
  forget("autoChessGuide");
  followLights(2);
  ASSERT_TRUE(playUntil([this] { return findLight() && topView() == "GraphicTutorialsView"; }));
  EXPECT_FALSE(findLight()->isHoldingBack());
  tap("main.btn_close");
  followLights(1);
  EXPECT_EQ(topView(), "BattleChessReadyView");
}

TEST_F(AutoChessGuideTest, ShowsTheFirstMovesOfAMatch) {
  beginGuidedMatch();
  followLights(4);
  EXPECT_TRUE(playUntil([this] { return system<BattleChessRTPVPController>().getTable().seat.countFielded() == 1; }));
  EXPECT_TRUE(playUntil([this] { return guides().isSaved("battleChessPvp"); }));
}

TEST_F(AutoChessGuideTest, LightsNothingInAShopThatHasShut) {
  beginGuidedMatch();
  followLights(1);
  ASSERT_TRUE(playUntil([this] { return findLight() != nullptr; }));
  system<BattleChessRTPVPController>().ready();
  ASSERT_TRUE(playUntil([this] { return !isShown("main.shop"); }));
  step(0.2);
  EXPECT_FALSE(findLight());
  ASSERT_TRUE(playUntil([this] { return node("main.moves.btn_shop").isEnabled(); }));
  StageProbe::tapAt(node("main.moves.btn_shop").getWorldBox().middle());
  EXPECT_TRUE(playUntil([this] { return findLight() != nullptr; }));
}
