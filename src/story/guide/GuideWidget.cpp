/*
 * Builds the parts of the light once, in the constructor, and places them whenever follow gets a
 * new box for the control. follow first settles the centre and the touch area, on which the shade,
 * ring, hand, arrow and words then depend. A touch is judged when it begins: in the light, it and
 * its later events go to onTouchInside, and beside the light it gets an answer and the rest of it
 * is dropped.
 */
#include "story/guide/GuideWidget.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/widgets/GuideBubble.h"
#include "qel/assets/widgets/GuideHand.h"
#include "story/boxes/StoryTexts.h"
#include "story/nodes/StageNode.h"

namespace story {
namespace {

constexpr float kSmallestArea = 44, kSmallestRing = 96, kLargestRing = 230, kRingMargin = 1.15f;
constexpr float kArrowGap = 34, kHintGap = 14, kHintPadding = 18, kEdgeGap = 6, kRoomForArrow = 80;
constexpr float kDarkness = 130;
constexpr TextBox kHintBox{22, 340, 3, kInk};

Rect around(Vec2 centre, Size size) {
  return {centre.x - size.width / 2, centre.y - size.height / 2, size.width, size.height};
}

Rect unite(const Rect& a, const Rect& b) {
  const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
  return {x, y, std::max(a.right(), b.right()) - x, std::max(a.top(), b.top()) - y};
}

// The longer side sets the ring, within limits. A control of 60 by 40 gives 69, raised to 96. One
// of 150 by 80 gives 172.5, and one 300 wide gives 345, cut to 230.
float ringSize(Size size) {
  return std::clamp(std::max(size.width, size.height) * kRingMargin, kSmallestRing, kLargestRing);
}

Ref<Node> makeHint(const Value& click) {
  const Value& text = click["text"];
  Ref<Node> hint = Layouts::load("asset/ui/story/guide_hint");
  auto* words = hint->child<RichText>("content_text");
  StoryTexts(click).fill(*words, text[text.has("str") ? "str" : "content"].text(), kHintBox);
  if (words->getLineCount() == 1) words->renderContent();
  // The vertical padding is 0.7 of the horizontal one: 12.6 below the words and, through the
  // factor 1.4 in the size, 12.6 above them, against 18 on the left and right.
  words->setPosition(kHintPadding, kHintPadding * 0.7f);
  const Size size{words->getWidth() + 2 * kHintPadding, words->getHeight() + 1.4f * kHintPadding};
  hint->setContentSize(size);
  hint->child("bg")->setContentSize(size);
  return hint;
}

Ref<Node> makeSpeech(const Value& click) {
  const Value& say = click["say"];
  const StoryTexts texts(click);
  GuideBubble::Options options{.text = texts.get(say["content"].text())};
  if (say.has("name")) options.name = texts.getSpeaker(say["name"].text());
  if (say.has("guider"))
    options.guider = say["guider"].asText() + (say.has("gudierType") ? "_" + say["gudierType"].asText() : "");
  const Ref<Node> bubble = GuideBubble::create(options);
  // The wrapper has the bubble's size, and the bubble sits in its middle. Placing and keeping the
  // speech inside the window can so work on the wrapper's box.
  auto speech = make<Node>();
  speech->setName("speech");
  speech->setContentSize(bubble->getContentSize());
  bubble->setPosition(bubble->getWidth() / 2, bubble->getHeight() / 2);
  speech->addChild(bubble);
  return speech;
}

}  // namespace

GuideWidget::GuideWidget(const Value& click, bool isMasked) : _click(click) {
  setName("guide_light");
  began = [this](Vec2 point) {
    _isPressed = isLit(point);
    // An answer needs the dark panel, which only a masked light has. A weak light accepts only lit
    // points in its hitTest.
    if (!_isPressed) answer(point);
    passOn(TouchEventType::kBegan);
    return true;
  };
  moved = [this](Vec2) { passOn(TouchEventType::kMoved); };
  ended = [this](Vec2 point) { passOn(isLit(point) ? TouchEventType::kEnded : TouchEventType::kCancelled); };
  cancelled = [this](Vec2) { passOn(TouchEventType::kCancelled); };

  if (isMasked) addShade();
  addRing();
  if (click.has("text")) addChild(_hint = makeHint(click));
  if (click.has("say")) addChild(_speech = makeSpeech(click));
  if (click["hasHand"].asFlag(true)) addChild(_hand = Clip::create(GuideHand::kClip));
  // When the window's shape changes, all is placed anew, even if the control stays where it is.
  Stage::followShape(*this, [this] { _control = {-1, -1, 0, 0}; });
}

void GuideWidget::passOn(TouchEventType type) {
  if (_isPressed) onTouchInside(type);
}

void GuideWidget::addShade() {
  constexpr float kSeconds = 0.25f;
  const auto shade = make<Mask>("asset/story/guide_hole.png", true);
  const auto dark = make<Panel>();
  Stage::fillWindow(*dark);
  dark->setBackgroundColor(Color::hex(0));
  dark->setOpacity(0);
  dark->runAction(act::fadeTo(kSeconds, kDarkness));
  shade->addChild(dark);
  addChild(shade);
  // Both are plain pointers. The child tree owns the nodes, so they must stay in it as long as
  // this widget uses them.
  _shade = shade.get();
  _dark = dark.get();
}

// The bright hole covers all that takes the tap, and nothing of the neighbours.
void GuideWidget::placeShade() {
  constexpr float kMargin = 6;
  // The control may be larger than the touch area or lie partly beside it, so the hole spans both.
  // A lit box of 100 by 50 gets a hole of 112 by 62.
  const Rect lit = unite(_touchArea, _control);
  _shade->setHole(lit.middle(), {lit.width + 2 * kMargin, lit.height + 2 * kMargin});
  // If the light holds the lower left corner and the point just inside the upper right one, it
  // fills the window. Nothing is left to darken, so the shade is hidden.
  _shade->setVisible(!lit.contains({0, 0}) || !lit.contains({getWidth() - 1, getHeight() - 1}));
}

void GuideWidget::answer(Vec2 point) {
  constexpr float kDarker = 190, kSeconds = 0.9f, kFlare = 1.35f, kReadingSeconds = 2, kFingerRoom = 24;
  // A quick second touch must first stop the fade of the one before, or two fades would set the
  // opacity at once.
  _dark->stopAllActions();
  _dark->setOpacity(kDarker);
  _dark->runAction(act::fadeTo(kSeconds, kDarkness));
  _ring->stopAllActions();
  // The flare starts from the stored scale, not from the ring's present one. Otherwise quick
  // touches would make the ring grow with each flare.
  _ring->setScale(_ringScale * kFlare);
  _ring->runAction(act::scaleTo(kSeconds / 2, _ringScale));

  if (_answer) _answer->removeFromParent();
  // makeHint expects the arguments of a click, so the answer's text is wrapped in the same form.
  addChild(_answer = makeHint(Value::map({{"text", Value::map({{"str", "NewbieGuide_FirstThis"}})}})));
  _answer->setName("answer");
  _answer->setAnchorPoint({0.5f, 0});
  _answer->setPosition(point + Vec2{0, kFingerRoom});
  keepInside(*_answer);
  _answer->runAction(act::sequence({act::delay(kReadingSeconds), act::removeSelf()}));
}

void GuideWidget::addRing() {
  // The big style has no arrow. Without one, follow leaves the ring's scale alone and placeSpeech
  // never moves the speech aside.
  const bool isBig = _click["style"].text() == "big";
  addChild(_ring = Clip::create(isBig ? "glow_guidelight" : "ring_guidelight"));
  if (!isBig) addChild(_arrow = Clip::create("arrow_guidelight"));
}

void GuideWidget::follow(const Rect& control) {
  // The new box is stored and compared with the old one in one go, so repeated calls with an
  // unmoved control cost little. The box that the constructor's shape callback puts in makes the
  // next call go through.
  if (std::exchange(_control, control) == control) return;
  const Size window = getContentSize();
  Size size = _click.has("clickSize") ? toSize(_click["clickSize"]) : Size{control.width, control.height};
  // Small controls get a touch area of at least 44 each way: 30 by 100 becomes 44 by 100.
  size = {std::max(size.width, kSmallestArea), std::max(size.height, kSmallestArea)};
  // The light stays within the window, whatever offsets the story gives.
  Vec2 centre = control.middle() + toVec2(_click["offset"]);
  centre = {std::clamp(centre.x, kEdgeGap, window.width - kEdgeGap),
            std::clamp(centre.y, kEdgeGap, window.height - kEdgeGap)};
  _touchArea = around(centre + toVec2(_click["clickOffset"]), size);
  // The place that the light marks must take the tap. With a width of 44 and a click offset of 30
  // to the right, the area would start 8 points beside the centre, so the offset is dropped.
  if (!_touchArea.contains(centre)) _touchArea = around(centre, size);

  const float ring = ringSize(size);
  _ring->setPosition(centre);
  if (_arrow) _ring->setScale(_ringScale = ring / _ring->getWidth());
  if (_shade) placeShade();
  if (_hand) GuideHand::pointAt(*_hand, centre);
  // The arrow must be placed before the hint, which reads the arrow's position to stay clear of
  // it.
  if (_arrow) placeArrow(centre, {ring, ring});
  if (_hint) placeHint(centre, {ring, ring});
  if (_speech) placeSpeech(around(centre, {ring, ring}));
}

// "arrowPos" says from which side the arrow comes. If there is no room, it comes from the middle of the screen.
void GuideWidget::placeArrow(Vec2 centre, Size size) {
  const Size window = getContentSize();
  const int wanted = static_cast<int>(_click["arrowPos"].asInt());
  constexpr float kDegree = std::numbers::pi_v<float> / 180;
  // Angles run anticlockwise from the right: 1 is the upper left, 5 the lower right, 7 the left,
  // and other numbers mean above.
  float from = (wanted == 1 ? 135 : wanted == 5 ? -45 : wanted == 7 ? 180 : 90) * kDegree;
  const auto placeAt = [&](float angle) {
    return centre + Vec2{std::cos(angle), std::sin(angle)} * (size.width / 2 + kArrowGap);
  };
  const Rect room{kRoomForArrow / 2, kRoomForArrow / 2, window.width - kRoomForArrow, window.height - kRoomForArrow};
  // Take a window of 960 by 640, a ring of 96 and a light at (480, 600). From above, the arrow
  // would be at 600 + 48 + 34 = 682, past the limit of 600. The direction to the middle is -90
  // degrees, so it goes to 518, below the light.
  if (!room.contains(placeAt(from))) from = std::atan2(window.height / 2 - centre.y, window.width / 2 - centre.x);
  _arrow->setPosition(placeAt(from));
  // The arrow's drawing points down, as if it came from above.
  _arrow->setRotation(90 - from / kDegree);
}

void GuideWidget::placeHint(Vec2 centre, Size size) {
  const Value& text = _click["text"];
  const bool isLeft = text["style"].text() == "left";
  Vec2 place = centre + (isLeft ? Vec2{-size.width / 2 - kHintGap, 0} : Vec2{0, size.height / 2 + kHintGap});
  // The hint goes beyond the arrow if that is farther out. Above a ring of 96, the ring alone
  // would put it 62 over the centre, but an arrow at 82 pushes it to 82 + 34 + 14 = 130.
  if (_arrow && isLeft) place.x = std::min(place.x, _arrow->getPosition().x - kArrowGap - kHintGap);
  if (_arrow && !isLeft) place.y = std::max(place.y, _arrow->getPosition().y + kArrowGap + kHintGap);
  if (text.has("position")) {
    // A position given by the guide replaces the place beside the light. "refpt" is a share of the
    // window, so (0.5, 0.5) means its middle, and the position itself is added as an offset.
    const Vec2 share = toVec2(text["position"]["refpt"]);
    place = Vec2{share.x * getWidth(), share.y * getHeight()} + toVec2(text["position"]);
  }
  // By default the hint is held by the edge facing the light, so longer words grow away from it.
  _hint->setAnchorPoint(toVec2(text["anchorPoint"], isLeft ? Vec2{1, 0.5f} : Vec2{0.5f, 0}));
  _hint->setPosition(place + toVec2(_click["textOffset"]));
  keepInside(*_hint);
}

// Places the speech where the guide says. If it would cover the light there, it goes beside the light, to the side with
// more room.
void GuideWidget::placeSpeech(const Rect& light) {
  const Value& position = _click["say"]["position"];
  const Vec2 share = toVec2(position["refpt"]);
  _speech->setPosition(Vec2{share.x * getWidth(), share.y * getHeight()} + toVec2(position));
  keepInside(*_speech);
  if (!_arrow || !_speech->getBoundingBox().intersects(light)) return;
  // Compares the room on both sides. In a window 960 wide, a light from 600 to 696 has 600 on its
  // left and 264 on its right, so the speech goes left.
  const bool goesLeft = light.x > getWidth() - light.right();
  const float x = goesLeft ? light.x - kRoomForArrow - _speech->getWidth() : light.right() + kRoomForArrow;
  _speech->setPosition(x, _speech->getPosition().y);
  keepInside(*_speech);
}

void GuideWidget::keepInside(Node& node) const {
  const Rect box = node.getBoundingBox();
  // Gives the way back inside along one axis, or 0. With an end of 960, a box from -10 to 200
  // moves by 16, and one from 700 to 970 by -16. If the box is too large for both gaps, the low
  // edge wins.
  const auto shift = [](float low, float high, float end) {
    return std::max(kEdgeGap - low, std::min(0.f, end - kEdgeGap - high));
  };
  node.setPosition(node.getPosition() +
                   Vec2{shift(box.x, box.right(), getWidth()), shift(box.y, box.top(), getHeight())});
}

}  // namespace story
