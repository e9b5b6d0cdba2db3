#pragma once

#include "engine/stage/Stage.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "story/guide/GuideWidget.h"
#include "tests/story/StoryTest.h"

// Has a player whom guides may lead. A guide darkens the screen except for its light, the place that the player is to
// tap. Try each guide as a player who taps the light, as one who taps everywhere else, and as one who logs in again in
// the middle.
class GuideTest : public StoryTest {
 protected:
  using StoryTest::StoryTest;

  story::GuideAgent& guides() { return director().getGuideAgent(); }

  // From now on, guides begin by themselves, as if the home screen had just opened. Call it again after each login.
  void allowGuides() {
    GameConfigs::set("noGuides", false);
    director().notifyWaiting("enter_home_view");
  }

  story::GuideWidget* findLight() {
    return scene().getLayer(SceneLayer::kGuide)->child<story::GuideWidget>("guide_light");
  }
  // Waits for a guide's light and taps it. Returns false if none comes.
  bool tapLight() {
    if (!playUntil([this] { return findLight() != nullptr; })) return false;
    const Size window = Stage::getWindowSize();
    const Rect area = findLight()->getTouchArea().intersection({0, 0, window.width, window.height});
    StageProbe::tapAt(area.middle());
    return true;
  }
  // True if a tap on the node hits something, and no guide holds it back.
  bool canReach(std::string_view path) {
    const Rect box = node(path).getWorldBox();
    const Node* taker = Stage::findTouchTarget(box.middle());
    return taker && !taker->getName().starts_with("guide_");
  }
};
