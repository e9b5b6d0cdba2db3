#pragma once

#include "qel/base/config/ConfigReader.h"
#include "qel/battle/view/guide/BattleGuideWidget.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/player/setting/controller/SettingSystem.h"
#include "server/features/campaign/stage/Campaign.h"
#include "tests/qel/gameplay/lobby/guide/GuideTest.h"
#include "tests/support/ChangedValue.h"

// Helps tests that play on the campaign's maps. Points and their elements are found by their ids, such as "M01P02" or
// "M01P04_box".
class CampaignTest : public GuideTest {
 protected:
  using GuideTest::GuideTest;

  StageSystem& stages() { return system<StageSystem>(); }

  // Logs in as if the player had won this point, and all numbered ones before it, on an earlier day.
  void startAfter(std::string_view pointId, int stars = 3) {
    server->perform([&] { Campaign::passUpTo(player(), pointId, stars); });
    logInAgain();
  }
  void openMap(std::initializer_list<Value::Entry> data = {}) {
    open("stageView", Value::map(data));
    step(0.5);
  }
  void tapPoint(const std::string& pointId) {
    tap(pointId + ".point_click_panel");
    step(0.5);
  }
  void playAutomatically(const char* speed = "S3") {
    system<SettingSystem>().getSettingModel()->setBattleSetting(SettingBattleTypes::kNormalStage, speed, true);
  }
  // Waits until the view is on top, and skips the stories on the way. Returns false if it doesn't come. This waits
  // longer than `playUntil`, since a battle may come first.
  bool watchUntil(std::string_view view) {
    const auto hasCome = [=, this] {
      director().getStoryAgent().skip();
      return topView() == view && !director().getStoryAgent().isRunning();
    };
    for (int i = 0; i < 6; ++i)
      if (playUntil(hasCome)) return true;
    return false;
  }
  // Does what the lesson in a battle asks for. Returns false if there is no lesson.
  bool followLesson() {
    Node* lesson = scene().getView()->findDescendant("battle_guide");
    if (!lesson) return false;
    const auto* light = dynamic_cast<BattleGuideWidget*>(lesson);
    const Node* button = lesson->findDescendant("btn_sure");
    const Rect box = light ? light->getTarget() : button ? button->getWorldBox() : Rect{0, 0, 1136, 640};
    StageProbe::drag(box.middle(), box.middle() + Vec2{0, 11}, 0.1);
    return true;
  }
  void leaveWinScreen() {
    ASSERT_TRUE(watchUntil("StageWinView"));
    step(3.5);
    StageProbe::tapAt({40, 420});
  }
  void closeRewards() {
    ASSERT_TRUE(watchUntil("getRewardView"));
    step(2);
    StageProbe::tapAt({40, 420});
    waitUntilAtRest();
  }
};
