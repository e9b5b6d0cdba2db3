#include "qel/assets/rows/BoxTrackWidget.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Motion.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/ShortNumber.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kLeastBoxGap = 88, kTrackEndRoom = 44, kCounterRoom = 76;

Ref<Node> copyTrackPart(std::string_view name) {
  return Layouts::load("asset/ui/common/box_track")->child(name)->clone();
}

Ref<Action> wiggleForEver() {
  return act::repeatForever(act::sequence({act::rotateTo(0.08f, -7), act::rotateTo(0.12f, 7), act::rotateTo(0.12f, -4),
                                           act::rotateTo(0.08f, 0), act::delay(1.2f)}));
}

}  // namespace

void BoxTrackWidget::refresh(int64_t progress, std::vector<BoxStep> steps) {
  _progress = progress;
  _steps = std::move(steps);
  _boxes.clear();
  getView()->removeAllChildren();
  if (_steps.empty()) return;

  const float room = _options.isUpright ? getView()->getHeight() : getView()->getWidth();
  const float from = _options.picture.empty() ? 8 : kCounterRoom, count = static_cast<float>(_steps.size());
  const float gap = std::max(kLeastBoxGap, (room - from - kTrackEndRoom) / count);
  const float length = from + gap * count + kTrackEndRoom;
  Node* lane = length > room + 1 ? makeLane(length) : getView();
  addBar(lane, from, gap * count);
  if (!_options.picture.empty()) addCounter(lane);
  for (size_t step = 0; step < _steps.size(); ++step) {
    Ref<Node> box = createBox(step);
    box->setPosition(toPlace(from + gap * static_cast<float>(step + 1)));
    lane->addChild(box);
    _boxes.push_back(box.get());
  }
}

BoxState BoxTrackWidget::getState(size_t step) const {
  const BoxStep& box = _steps.at(step);
  if (box.state) return *box.state;
  return box.isTaken ? BoxState::kTaken : _progress >= box.target ? BoxState::kReady : BoxState::kClosed;
}

Vec2 BoxTrackWidget::toPlace(float along) const {
  return _options.isUpright ? Vec2{getView()->getWidth() / 2, along} : Vec2{along, getView()->getHeight() / 2};
}

// Adds a scrolling area for a bar that is longer than its node. It begins at the first box that hasn't been taken.
Node* BoxTrackWidget::makeLane(float length) {
  const Size size = getView()->getContentSize();
  auto lane = make<ScrollView>(size);
  lane->setDirection(_options.isUpright ? ScrollDirection::kVertical : ScrollDirection::kHorizontal);
  lane->setInnerContainerSize(_options.isUpright ? Size{size.width, length} : Size{length, size.height});
  getView()->addChild(lane);
  size_t next = 0;
  while (next < _steps.size() && getState(next) == BoxState::kTaken) ++next;
  const float offset = -kLeastBoxGap * static_cast<float>(next);
  lane->scrollToPosition(_options.isUpright ? Vec2{0, offset} : Vec2{offset, 0}, 0);
  return lane.get();
}

void BoxTrackWidget::addBar(Node* lane, float from, float length) {
  Ref<Node> track = copyTrackPart("track");
  auto* bar = track->child<Bar>("bar");
  for (Node* part : {track.get(), static_cast<Node*>(bar)}) part->setContentSize({length, part->getHeight()});
  bar->setPercent(100 * getWayGone() / static_cast<float>(_steps.size()));
  track->setPosition(toPlace(from));
  track->setRotation(_options.isUpright ? -90 : 0);
  lane->addChild(track);
}

void BoxTrackWidget::addCounter(Node* lane) {
  Ref<Node> counter = copyTrackPart("counter");
  counter->child<Image>("picture")->setPicture(_options.picture);
  counter->child<Text>("txt_count")->setString(FormatNumberToKMB(_progress));
  counter->setPosition(toPlace(kCounterRoom / 2 + 4));
  lane->addChild(counter);
}

Ref<Node> BoxTrackWidget::createBox(size_t step) {
  const BoxStep& prize = _steps[step];
  const BoxState state = getState(step);
  Ref<Node> box = copyTrackPart("box"), chest = createChest(step);
  box->setName(StringFormat("box{}", prize.target));
  box->child("chest")->addChild(chest);
  box->child("glow")->setVisible(state == BoxState::kReady);
  box->child("taken")->setVisible(state == BoxState::kTaken);
  if (state == BoxState::kReady) chest->runAction(wiggleForEver());
  if (state == BoxState::kTaken) chest->setBrightness(0.6f);
  auto* caption = box->child<Text>("txt_target");
  caption->setString(prize.caption.empty() ? FormatNumberToKMB(prize.target) : prize.caption);
  if (state != BoxState::kClosed) caption->setTextColor(Color::hex(0xffd45c));
  GameStyle::setBtnClickEffect(box.get(), whileAlive([this, step](Node*, TouchEventType) { onClickBox(step); }));
  return box;
}

Ref<Node> BoxTrackWidget::createChest(size_t step) const {
  if (_options.showsRewards)
    if (Ref<IconWidget> icon = IconFactory::createIcon(_steps[step].rewards[0], {.width = 56})) return icon;
  const char* metal = step + 1 == _steps.size() ? "gold" : 2 * (step + 1) > _steps.size() ? "silver" : "bronze";
  Ref<Node> chest = copyTrackPart("chest");
  chest->child<Image>("body")->setPicture(StringFormat("asset/anim/parts/chest-{}.svg", metal));
  chest->child<Image>("lid")->setPicture(StringFormat("asset/anim/parts/lid-{}.svg", metal));
  return chest;
}

float BoxTrackWidget::getWayGone() const {
  int64_t passed = 0;
  for (size_t step = 0; step < _steps.size(); passed = _steps[step++].target) {
    if (_progress >= _steps[step].target) continue;
    const auto part = static_cast<float>(std::max<int64_t>(0, _progress - passed));
    return static_cast<float>(step) + part / static_cast<float>(std::max<int64_t>(1, _steps[step].target - passed));
  }
  return static_cast<float>(_steps.size());
}

void BoxTrackWidget::onClickBox(size_t step) {
  qelAudio::play("Se_Click_Box");
  if (getState(step) == BoxState::kReady) return _options.onClaim(step);
  if (_options.onPreview) return _options.onPreview(step);
  const TextTemplate text(_options.previewText.empty() ? Strings::get("BoxTrack_Preview") : _options.previewText);
  dispatch(
      PopupEvent("boxPreviewView", Value::map({{"rewards", _steps[step].rewards},
                                               {"text", text.stringify(Value::map({{"num", _steps[step].target}}))},
                                               {"isTaken", getState(step) == BoxState::kTaken}})));
}
