#include "qel/battle/view/BattleMainMediator.h"
#include "qel/gameplay/stage/view/map/StageMediator.h"
#include "tests/qel/gameplay/stage/CampaignTest.h"

// Plays as somebody who knows nothing: he taps what a guide lights, and else goes for the next point.
class NewcomerTest : public CampaignTest {
 protected:
  void takeAStep() {
    if (director().getStoryAgent().isRunning()) return director().getStoryAgent().skip();
    if (findLight()) return tapTheLight();
    const std::string view = topView();
    if (view == "battlePlayer") return fightOn();
    if (view == "stagePointDetailView") return tapIfFree("main.challenge_btn");
    if (view == "StageHeroPresentView" && stages().hasPresentRed(StageType::kMain)) return tapIfFree("main.btn_go");
    if (scene().getPopupViewAtIndex(-1)) return StageProbe::tapAt({40, 420});
    if (guides().isLeading()) return;
    if (view == "stageView") return goOnOnMap();
    if (view == "homeView") return tapIfFree("stage_btn");
    if (view != "loadingView") pressBack();
  }

  void tapTheLight() {
    takePicture(StringFormat("newcomer-{:02}", ++lights));
    tapLight();
  }

  void tapIfFree(const std::string& path) {
    const Rect box = node(path).getWorldBox();
    if (canReach(path)) StageProbe::tapAt({box.x + box.width / 2, box.y + box.height / 2});
  }

  // The lessons of the first battles have tests of their own.
  void fightOn() {
    auto& battle = dynamic_cast<BattleMainMediator&>(*scene().getViewMediator(scene().getTopView()));
    if (battle.isAuto()) return step(2);
    if (node("left.btn_auto").isShown()) tapIfFree("left.btn_auto");
  }

  void goOnOnMap() {
    const BaseStagePoint& next = *stages().getStage(StageType::kMain)->getNextPoint();
    const int mapIndex = next.getOwner()->getIndex();
    if (getMapScreen().getCurStageType() != StageType::kMain) return tapIfFree("tab_1");
    if (getMapScreen().getMapIndex() != mapIndex)
      return tapIfFree(getMapScreen().getMapIndex() < mapIndex ? "right_arrow_btn" : "left_arrow_btn");
    if (stages().isShowOneKeyButton(StageType::kMain, mapIndex)) return tapIfFree("btn_onekey");
    const Rect box = getMapScreen().getView()->findDescendant(next.getId())->getWorldBox();
    StageProbe::tapAt({box.x + box.width / 2, box.y + box.height / 2});
  }

  StageMediator& getMapScreen() { return dynamic_cast<StageMediator&>(*scene().getViewMediator(scene().getTopView())); }
  bool isOnThirdMap() { return topView() == "stageView" && getMapScreen().getMapIndex() == 3; }

  int lights = 0;
};

TEST_F(NewcomerTest, IsLedThroughTheFirstMapsAndArrivesOnTheThird) {
  startAfter("M01P01");
  server->perform([this] { player().set("exp", 10); });
  logInAgain();
  playAutomatically();
  allowGuides();
  for (int steps = 0; steps < 1500 && !isOnThirdMap(); ++steps) {
    takeAStep();
    step(0.4);
    waitForServer();
  }
  ASSERT_TRUE(isOnThirdMap()) << "stuck on " << topView() << " after " << lights << " lights, before "
                              << stages().getStage(StageType::kMain)->getNextPoint()->getId();
  takePicture("newcomer-arrived");
  EXPECT_TRUE(guides().isSaved("chapterOneGuide_2"));
  const Value heroes = player().get("develop.heroes");
  EXPECT_TRUE(heroes.has("H006")) << "composed from the first box";
  EXPECT_TRUE(heroes.has("H008")) << "the first present";
  EXPECT_LE(server.countAsked(10402), 9) << "eight points, and he may lose once";
}
