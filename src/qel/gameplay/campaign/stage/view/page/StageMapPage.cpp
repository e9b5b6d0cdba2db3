/*
 * Fills a map page in layers: the picture at the back, then the route, the diamonds, the event
 * points and the remarks. `decoratePage` has to run before the other member functions do anything
 * useful, because it sets the route and the event point layer they work on. The map type decides
 * which route widget is bound and whether remarks or the extra clip appear.
 */
#include "qel/gameplay/campaign/stage/view/page/StageMapPage.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/stage/Stage.h"
#include "qel/assets/widgets/GuideHand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/eventPoint/view/EventPointLayer.h"
#include "qel/gameplay/campaign/stage/controller/StageBattles.h"
#include "qel/gameplay/campaign/stage/hard/HardStageMapRouteWidget.h"
#include "qel/gameplay/campaign/stage/view/page/DiamondRingWidget.h"
#include "qel/gameplay/campaign/stage/view/page/EliteStageMapRouteWidget.h"
#include "qel/gameplay/campaign/stage/view/page/NewMainStageMapRouteWidget.h"
#include "qel/gameplay/shared/entries/StoryListWidget.h"

std::vector<std::string> StageMapPage::listPictures(const BaseStageMap& map) {
  std::vector<std::string> pictures;
  if (!map.getBgPath().empty()) pictures.push_back(map.getBgPath());
  for (const Ref<BaseStagePoint>& point : map.getPoints()) pictures.push_back(StagePointWidget::getHeadPicture(*point));
  return pictures;
}

void StageMapPage::decoratePage(BaseStageMap& map, bool showsPass) {
  // The pictures are requested before the widgets that use them are built. The empty callback
  // means that nothing here waits for them.
  for (const std::string& picture : listPictures(map)) Pictures::getAsync(picture, {});
  if (const Ref<Image> picture = map.createBg()) {
    picture->setName("mapBg");
    picture->setPosition(getView()->getWidth() / 2, getView()->getHeight() / 2);
    // The backdrop is needed as soon as the window exceeds the picture in one direction. A picture
    // 1000 wide in a window 1200 wide shows it, even if the height fits. The check runs once now
    // and again on each change of shape.
    const Callback<void()> showBeyond = whileAlive([this, size = picture->getContentSize()] {
      const Size window = Stage::getWindowSize();
      child("beyond")->setVisible(window.width > size.width || window.height > size.height);
    });
    showBeyond();
    Stage::followShape(*picture, showBeyond);
    getView()->addChild(picture, -1);
  }
  addRoute(map, showsPass);
  addDiamonds(map);
  addStageEventPoints(map);
  addRemarks(map);
  if (map.getType() != StageType::kHard) return;
  const Ref<Clip> weather = Clip::create("map_emengfuben");
  weather->setPosition(getView()->getWidth() / 2, getView()->getHeight() / 2);
  getView()->addChild(weather);
}

void StageMapPage::addStageEventPoints(const BaseStageMap& map) {
  _eventPoints = bindWidget<EventPointLayer>("event_points", {.ids = map.getStageEventPoint()});
  _eventPoints->hideStars();
}

// Needs `decoratePage` to have run, as the layer pointer is null until then.
void StageMapPage::showStarEventPoints() { _eventPoints->refreshStars("stageView"); }

void StageMapPage::hideStarEventPoints() { _eventPoints->hideStars(); }

void StageMapPage::addRoute(BaseStageMap& map, bool showsPass) {
  const Ref<Node> view = map.createRouteView();
  // Without a layout `_route` stays null, which is why `tilt` and `pointAtFirstPoint` test it.
  if (!view) return;
  child("map_line_rect")->addChild(view);
  if (map.getType() == StageType::kMain) {
    _route = bindWidget<NewMainStageMapRouteWidget>(view.get());
  } else if (map.getType() == StageType::kHard) {
    _route = bindWidget<HardStageMapRouteWidget>(view.get());
  } else {
    // True only for a first win: the point has just been passed and had not been passed before.
    const bool isNewPointPass = !_battles->getPointHasPass() && _battles->getPointJustPass();
    _route = bindWidget<EliteStageMapRouteWidget>(view.get(), {.showsRunBoxBubbles = isNewPointPass});
  }
  // `setupView` reads this flag in its last step, so setting it afterwards would play nothing.
  _route->setShowPass(showsPass);
  _route->setupView(map);
}

void StageMapPage::addDiamonds(const BaseStageMap& map) {
  // Once all are taken, for example 12 of 12, neither the ring nor the touch spot is set up.
  if (map.getContinueDiamonds()["amount"].asInt() <= map.getContinueDiamondTime()) return;
  auto* ring = bindWidget<DiamondRingWidget>("diamond");
  ring->showDiamondAnim(map);
  Node* spot = child("touchpoint");
  spot->setVisible(map.getContinueDiamondTime() == 0);
  // The listener holds the map by reference to read the current count at each touch, so the map
  // must outlive the touch spot's listener. After the first diamond has been taken, touching the
  // spot does nothing.
  spot->addTouchEventListener(whileAlive([ring, &map](Node* sender, TouchEventType type) {
    if (type != TouchEventType::kEnded || map.getContinueDiamondTime() > 0) return;
    sender->setVisible(false);
    ring->showDiamondIcon(1);
  }));
}

void StageMapPage::addRemarks(const BaseStageMap& map) {
  const Value& remarks = ConfigReader::getConfigValue("Stage_Remarks");
  // With `fromMap` at 3, main map 2 gets no remarks and main map 3 does.
  if (map.getType() != StageType::kMain || map.getIndex() < remarks["fromMap"].asInt()) return;
  bindWidget<StoryListWidget>("heckler", {.stories = remarks["stories"]})->setVisible(true);
}

// The offset counts from the resting place and doesn't add up: calling it twice with 20 leaves
// both 20 higher, and 0 puts them back.
void StageMapPage::tilt(float offset) {
  if (_route) _route->getView()->setPosition(0, offset);
  if (Node* picture = getView()->child("mapBg"))
    picture->setPosition(getView()->getWidth() / 2, getView()->getHeight() / 2 + offset);
}

void StageMapPage::pointAtFirstPoint() {
  constexpr int kWordsFrame = 6;
  if (!_route) return;
  // Expects the route to have at least one point.
  Node* point = _route->getPointWidget(1)->getView();
  const Vec2 middle{point->getWidth() / 2, point->getHeight() / 2};
  const Ref<Clip> hand = Clip::create(GuideHand::kClip);
  hand->setName("hand");
  hand->setPosition(middle + Vec2{30, -50});
  point->addChild(hand, 6);

  const Ref<Clip> bubble = Clip::create("dianjishifangjineneg_xinshouyindao");
  bubble->setPosition(middle + Vec2{70, 130});
  point->addChild(bubble, 6);
  const auto words = make<Text>(Strings::get("NewbieGuide_Text_150"), 20);
  words->setTextColor(Color::hex(0x000000));
  words->setTextArea({180, 0});
  words->setAlign(TextAlign::kCenter);
  words->setPosition(bubble->getWidth() / 2, bubble->getHeight() / 2 + 12);
  words->setVisible(false);
  bubble->addChild(words);
  // The words stay hidden until the bubble clip reaches this frame. Both callbacks take plain
  // pointers, since a `Ref` to the bubble inside its own callback would keep it alive.
  bubble->addFrameCallback(kWordsFrame, [words = words.get()] { words->setVisible(true); });
  bubble->addEndCallback([bubble = bubble.get()] { bubble->stop(); });
}
