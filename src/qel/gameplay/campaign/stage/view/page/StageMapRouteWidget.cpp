/*
 * Puts a map's points, their elements, the roads and the run boxes on the route layout.
 * `setupView` builds them in that order, because each step looks up places or widgets made by the
 * one before. `_points` is the shared index: a point with index n must sit at position n - 1.
 * `updateView` brings everything in line with the model, and `playPass` then animates the newest
 * win on top of that state.
 */
#include "qel/gameplay/campaign/stage/view/page/StageMapRouteWidget.h"

#include <algorithm>

#include "foundation/Format.h"
#include "qel/gameplay/campaign/stage/controller/StageBattles.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/gameplay/campaign/stage/view/elements/StageBoardWidget.h"
#include "qel/gameplay/campaign/stage/view/elements/StageBoxMarioWidget.h"
#include "qel/gameplay/campaign/stage/view/elements/StageBoxTimesWidget.h"
#include "qel/gameplay/campaign/stage/view/elements/StageBoxTrapWidget.h"
#include "qel/gameplay/campaign/stage/view/elements/StageNormalBoxWidget.h"
#include "qel/gameplay/campaign/stage/view/elements/StageQuestionWidget.h"
#include "qel/gameplay/campaign/stage/view/elements/StageSpineWidget.h"
#include "qel/gameplay/campaign/stage/view/page/StageRoad.h"

namespace {

// These are the drawing orders. They keep roads below the points, although the roads are added
// later.
enum RouteLayer { kRoadLayer, kPointLayer, kElementLayer };

// The road winds around this height. A once-only point lies on the other side of it than the point before.
constexpr float kRouteMiddle = 324;
// Box places in a `RouteStop` are measured from a corner this far left of and below the point's
// position.
constexpr Vec2 kPointCentre{50, 50};
constexpr Vec2 kBesideElement{-176, -8};
// Turns the frame numbers of the stops into seconds: 80 frames take 2 seconds.
constexpr float kRoadFramesPerSecond = 40;

}  // namespace

// The map is kept by pointer and must outlive the widget. The refresh comes before `playPass`,
// which darkens the newly opened roads again in order to light them step by step.
void StageMapRouteWidget::setupView(BaseStageMap& map) {
  _map = &map;
  for (const Ref<BaseStagePoint>& point : map.getPoints()) addPoint(*point);
  if (BaseStagePoint* hidden = map.getHidePoint()) addPoint(*hidden);
  addRoads();
  for (int index = 1; index <= map.getPointCount(); ++index) addPointRunBox(index);
  updateView();
  if (_showsPass) playPass();
}

void StageMapRouteWidget::updateView() {
  for (StagePointWidget* point : _points) point->updateView();
  for (const auto& [index, runBox] : _runBoxes) runBox->updateView();
  // A road with a running action is still being walked. Setting it here would light it all at once
  // in the middle of the animation.
  for (const Stretch& stretch : _stretches)
    if (stretch.road->getNumberOfRunningActions() == 0) stretch.road->setWalked(stretch.from->isPass() ? 1 : 0);
}

// ---- places

Vec2 StageMapRouteWidget::findPlace(const BaseStagePoint& point) const {
  // An order below 1 uses the mark of the first point. If the layout lacks the mark, the point
  // goes to the middle of the view.
  const Node* mark =
      getView()->child(point.isHide() ? "hide" : StringFormat("point_{}", std::max(1, point.getOrder())));
  const Vec2 place = mark ? mark->getPosition() : Vec2{getView()->getWidth() / 2, kRouteMiddle};
  // Mirrors the place at the middle height: a mark at 400 gives 248.
  return point.isOnce() ? Vec2{place.x, 2 * kRouteMiddle - place.y} : place;
}

StagePointWidget* StageMapRouteWidget::getPointWidget(int pointIndex) const {
  // An index outside the list, including 0 and negative ones, gives null.
  return pointIndex >= 1 && pointIndex <= std::ssize(_points) ? _points[static_cast<size_t>(pointIndex - 1)] : nullptr;
}

Vec2 StageMapRouteWidget::getStagePointPos(int pointIndex) const {
  const StagePointWidget* point = getPointWidget(pointIndex);
  return point ? point->getView()->getPosition() : Vec2{};
}

RouteStop StageMapRouteWidget::getStopAfter(const BaseStagePoint& point) const {
  const std::vector<RouteStop> stops = _map->getBuildingStatePicsMap();
  // Orders past the end share the last stop: with 5 stops, order 7 gets the fifth, and order 0
  // gets the first. The list must not be empty.
  return stops[std::min(static_cast<size_t>(std::max(1, point.getOrder())), stops.size()) - 1];
}

Vec2 StageMapRouteWidget::getBoxPos(int pointIndex) const {
  constexpr Vec2 kPastBoss{12, 0};
  // The index must belong to a point that has been added. With a point at (300, 324) and a box
  // place of (60, 90), the result is (310, 364), or (322, 364) for a boss.
  const BaseStagePoint& point = getPointWidget(pointIndex)->getPoint();
  return getStagePointPos(pointIndex) - kPointCentre + getStopAfter(point).boxPos +
         (point.isBoss() ? kPastBoss : Vec2{});
}

// A run box hides in the point's own box if it can. If it can't, it stands on the free side of the point.
Vec2 StageMapRouteWidget::getRunBoxPos(int pointIndex) const {
  const StagePointBox* own = getPointWidget(pointIndex)->getPoint().getBox();
  // A run box without a first box gets no element in `addPoint`, so its place counts as free.
  const bool isTaken = own && !own->canHideRunBox() && (own->getKind() != ElementKind::kRun || own->hasFirstBox());
  return getBoxPos(pointIndex) + (isTaken ? kBesideElement : Vec2{});
}

// ---- building

void StageMapRouteWidget::addPoint(BaseStagePoint& point) {
  const Ref<Node> node = StagePointWidget::createWidgetNode();
  node->setName(point.getId());
  node->setPosition(findPlace(point));
  getView()->addChild(node, kPointLayer);
  // The widget must be in `_points` before `getBoxPos` is called below, as that looks the point up
  // by index.
  StagePointWidget* widget = _points.emplace_back(bindWidget<StagePointWidget>(node.get(), {&point}));

  const StagePointBox* box = point.getBox();
  // Such a box has nothing of its own to show. `addPointRunBox` fills the place when a run box is
  // there.
  if (!box || (box->getKind() == ElementKind::kRun && !box->hasFirstBox())) return;
  BaseStageElementWidget* element = createElement(box->getKind());
  if (!element) return;
  element->getView()->setName(point.getId() + "_box");
  placeElement(*element, *box, getBoxPos(point.getIndex()));
  widget->setBoxWidget(element);
}

template <class Widget>
Widget* StageMapRouteWidget::addElement() {
  const Ref<Node> node = Widget::createWidgetNode();
  getView()->addChild(node, kElementLayer);
  return bindWidget<Widget>(node.get());
}

BaseStageElementWidget* StageMapRouteWidget::createElement(ElementKind kind) {
  switch (kind) {
    case ElementKind::kBox: return addElement<StageNormalBoxWidget>();
    case ElementKind::kMario: return addElement<StageBoxMarioWidget>();
    case ElementKind::kRun: return addElement<StageBoxRunWidget>();
    case ElementKind::kQuestion: return addElement<StageQuestionWidget>();
    case ElementKind::kSpine: return addElement<StageSpineWidget>();
    case ElementKind::kTimes: return addElement<StageBoxTimesWidget>();
    case ElementKind::kTrap: return addElement<StageBoxTrapWidget>();
    case ElementKind::kBoard: return addElement<StageBoardWidget>();
    case ElementKind::kNone: break;
  }
  return nullptr;
}

void StageMapRouteWidget::placeElement(BaseStageElementWidget& element, const StagePointBox& box, Vec2 place) {
  // `place` is meant for the middle of the element, so its centre offset is taken off.
  element.getView()->setPosition(place - BaseStageElementWidget::kCentre);
  element.setupView(box);
  element.updateView();
}

void StageMapRouteWidget::addRoads() {
  const StagePointWidget* last = nullptr;
  for (StagePointWidget* widget : _points) {
    const BaseStagePoint& point = widget->getPoint();
    // The hidden point gets no road, so nothing on the map leads to it.
    if (last && !point.isHide()) {
      const auto road = make<StageRoad>(last->getView()->getPosition(), widget->getView()->getPosition(),
                                        point.isOnce() ? StageRoad::Course::kStraight : StageRoad::Course::kWinding);
      getView()->addChild(road, kRoadLayer);
      _stretches.push_back({road.get(), &last->getPoint(), widget});
    }
    // Only numbered points carry the road on. After point 2, an unnumbered side point gets a
    // branch from 2, and the road to point 3 starts at 2 as well.
    if (point.isNumbered()) last = widget;
  }
}

// ---- run boxes

StageBoxRunWidget* StageMapRouteWidget::getPointRunBox(int pointIndex) const {
  // Several run boxes can share a point. Those no longer waiting are passed over.
  for (const auto& [index, runBox] : _runBoxes)
    if (index == pointIndex && runBox->isWaiting()) return runBox;
  return nullptr;
}

void StageMapRouteWidget::addPointRunBox(int pointIndex) {
  const BaseStagePoint* point = _map->getPointByIndex(pointIndex);
  if (!point) return;
  for (const StageRunBox& route : point->getRunBoxList()) {
    // A route is recognised by the address of its start box, so calling this again for the same
    // point adds only what is new.
    const auto isShown = [&](const auto& known) {
      return known.first == pointIndex && &known.second->getStart() == &route.getStart();
    };
    if (!route.getInPoint() || std::ranges::any_of(_runBoxes, isShown)) continue;
    auto* runBox = addElement<StageBoxRunWidget>();
    runBox->standAt(*point);
    runBox->getView()->setName(point->getId() + "_runBox");
    runBox->setVisible(!_boxes->isPointHasBox(point->getId()));
    placeElement(*runBox, route.getStart(), getRunBoxPos(pointIndex));
    _runBoxes.emplace(pointIndex, runBox);
  }
}

// ---- the pass

void StageMapRouteWidget::playPass() {
  constexpr float kAfterStars = 0.6f;
  const BaseStagePoint* passed = _map->getPointById(_battles->getLastPointId());
  // Nothing plays if the last point fought is not on this map.
  if (!passed || !_battles->getPointJustPass()) return;
  getPointWidget(passed->getIndex())->playPass();
  // A repeated win gets only its stars, since the roads behind the point are already open.
  if (_battles->getPointHasPass()) return;

  const RouteStop stop = getStopAfter(*passed);
  const BaseStagePoint* before = _map->getPointByIndex(passed->getIndex() - 1);
  // The first point has none before it, so its road is timed from frame 0.
  const int fromFrame = before ? getStopAfter(*before).stopFrame : 0;
  const auto secondsUntil = [fromFrame](int frame) {
    // From frame 60 to 140 takes 2 seconds. Ten frames would take 0.25, which is raised to 0.4 so
    // that the walk can still be seen.
    return std::max(0.4f, static_cast<float>(std::abs(frame - fromFrame)) / kRoadFramesPerSecond);
  };
  for (const Stretch& stretch : _stretches) {
    if (stretch.from != passed) continue;
    // A side path is timed by its own frame if the stop has one, otherwise like the main road.
    const bool isSidePath = stretch.to->getPoint().isOnce() && stop.onceFrame > 0;
    const float seconds = secondsUntil(isSidePath ? stop.onceFrame : stop.stopFrame);
    stretch.road->walk(kAfterStars, seconds);
    // The next point springs up just when the last step of the road is lit.
    stretch.to->playOpening(kAfterStars + seconds);
  }
}
