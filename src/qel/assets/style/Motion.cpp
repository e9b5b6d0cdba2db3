/*
 * Moves nodes by running actions on them, and keeps what later calls need on the nodes themselves:
 * the resting scale of a pressed node and the home of a scrolling label are user values. List
 * entrances give each row a tagged action, while a timer on the list looks for that tag until no
 * row has it. Both marquee functions place the label first and then share one endless loop, which
 * returns to the position found at its start.
 */
#include "qel/assets/style/Motion.h"

#include <cmath>

#include "engine/anim/Clip.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/utils/ClickSound.h"

namespace GameStyle {
namespace {

constexpr int kPressTag = 20105, kEntranceTag = 20106;

// Shrinks a pressed node, and remembers the scale to which the node returns.
class PressState : public Object {
 public:
  PressState(float x, float y) : _scaleX(x), _scaleY(y) {}
  // The state is made at the first touch and then kept on the node, so a scale that is set later
  // is lost at the next release.
  static PressState& of(Node& node) {
    constexpr std::string_view kKey = "press";
    if (!node.getUserValue(kKey)) node.setUserValue(kKey, Value(make<PressState>(node.getScaleX(), node.getScaleY())));
    return *node.getUserValue(kKey).asObject<PressState>();
  }

  void press(Node& node) {
    // Stays set until the return has finished, so a press during the return doesn't shrink the
    // node again.
    if (_isMoving) return;
    _isMoving = true;
    constexpr float kShrink = 0.05f;
    // Copies the sign so that a mirrored node shrinks too: a scale of -1 goes to -0.95, not to
    // -1.05.
    scale(node, _scaleX - std::copysign(kShrink, _scaleX), _scaleY - std::copysign(kShrink, _scaleY), {});
  }
  void letGo(Node& node) {
    // The callback holds a reference to the state, which therefore lives until the action is done
    // or dropped.
    scale(node, _scaleX, _scaleY, [self = Ref<PressState>(this)] { self->_isMoving = false; });
  }

 private:
  static void scale(Node& node, float x, float y, Callback<void()> then) {
    // Stops only the press action, so that shrinking and returning never run together and the
    // node's other actions go on.
    node.stopActionByTag(kPressTag);
    node.runAction(act::sequence({act::scaleTo(0.1f, x, y), act::call(std::move(then))})->tagWith(kPressTag));
  }

  float _scaleX, _scaleY;
  bool _isMoving = false;
};

struct Marquee {
  float way, seconds, pauseBefore, pauseAtEnd, pauseAtHome;
};

void runMarquee(Text& label, const Marquee& marquee) {
  // Read once, so the label must already stand at its start. Each round jumps back here, and the
  // steps of `moveBy` can't add up.
  Vec2 home = label.getPosition();
  label.runAction(act::repeatForever(
      act::sequence({act::delay(marquee.pauseBefore), act::moveBy(marquee.seconds, {-marquee.way, 0}),
                     act::delay(marquee.pauseAtEnd), act::place(home), act::delay(marquee.pauseAtHome)})));
}

// Returns the x at which the label's middle meets the window's, whatever the anchor: a label 80
// wide in a window of 200 gets 60 + 40 = 100 with anchor 0.5, and 60 with anchor 0.
float centredX(const Node& window, const Node& label) {
  return (window.getWidth() - label.getWidth()) / 2 + label.getWidth() * label.getAnchorPoint().x;
}

// Waits until all rows of a list have entered, then lets the list take touches again. Rows that are removed meanwhile
// don't hold it up. If the list leaves the stage, the wait ends too.
class ListEntrance : public Object {
 public:
  static void begin(ListView& list, Callback<void()> callback) {
    auto self = make<ListEntrance>();
    self->_list = WeakRef<ListView>(&list);
    self->_callback = std::move(callback);
    list.setTouchEnabled(false);
    // The timer and the exit handler keep this object alive, while it holds the list only weakly,
    // so the two don't own each other. An empty list is over at the first tick, so the callback
    // doesn't run inside `begin`.
    self->_timer = list.schedule([self](float) {
      if (self->isOver()) self->end();
    });
    self->_exit = list.addStageHandler(Node::StageEvent::kExit, [self] { self->end(); });
  }

 private:
  bool isOver() const {
    for (const Ref<Node>& row : _list->getItems())
      if (row->getActionByTag(kEntranceTag)) return false;
    return true;
  }
  void end() {
    // Holds the list until the end of the function, even if the callback removes it from its
    // parent. The weak reference is cleared before anything else, so a second call returns at
    // once.
    Ref<ListView> list = _list.lock();
    if (!list) return;
    _list = nullptr;
    list->unschedule(_timer);
    list->removeStageHandler(_exit);
    std::exchange(_callback, {})();
    list->setTouchEnabled(true);
  }

  WeakRef<ListView> _list;
  Callback<void()> _callback;
  int _timer = 0, _exit = 0;
};

struct RowEntrance {
  float firstDelay, delayStep;
  Vec2 offset;
  float duration;
  bool isEased;
};

// Each row ends where the list has put it. With an offset of {0, -30}, a row at y = 100 jumps to
// 70 and rises to 100 again; with a step of 0.02, the third row starts after 0.04 seconds. With a
// null list, the callback isn't run.
void enterRows(ListView* list, const RowEntrance& entrance, Callback<void()> callback) {
  if (!list) return;
  float delay = entrance.firstDelay;
  for (const Ref<Node>& row : list->getItems()) {
    row->stopAllActions();
    // Keeps the row invisible during its delay, until the fade brings it in.
    row->setColorTransform({1, 1, 1, 0});
    Ref<Action> moveIn = act::moveBy(entrance.duration, entrance.offset * -1);
    if (entrance.isEased) moveIn = act::easeSineOut(moveIn);
    // Reads the position only when the row's turn comes, so a row that the list has moved during
    // the delay still starts from its right place.
    auto shift = [offset = entrance.offset](Node* node) { node->setPosition(node->getPosition() + offset); };
    row->runAction(act::sequence({act::delay(delay), act::callWithNode(shift),
                                  act::spawn({CascadeFadeTo(entrance.duration, 1), moveIn})})
                       ->tagWith(kEntranceTag));
    delay += entrance.delayStep;
  }
  ListEntrance::begin(*list, std::move(callback));
}

}  // namespace

void setBtnClickEffect(Node* node, Node::TouchHandler click, Callback<bool(Node*)> check) {
  if (!node) return;
  node->setTouchEnabled(true);
  node->setSwallowTouches(false);
  node->addTouchEventListener([click, check](Node* sender, TouchEventType type) {
    animatePress(sender, type);
    if (type != TouchEventType::kEnded) return;
    constexpr float kFarthestClick = 25;
    Vec2 way = sender->getTouchEndPosition() - sender->getTouchBeganPosition();
    // Each axis counts by itself: a way of (20, 20) still clicks, one of (25, 0) doesn't. `check`
    // comes last, so it isn't asked about a drag.
    if (std::max(std::abs(way.x), std::abs(way.y)) >= kFarthestClick || (check && !check(sender))) return;
    qelAudio::playClick("Se_Click_Common_1", [&] { click(sender, type); });
  });
}

void animatePress(Node* node, TouchEventType type) {
  // The node must not be null here, unlike in `setBtnClickEffect`.
  PressState& state = PressState::of(*node);
  if (type == TouchEventType::kBegan)
    state.press(*node);
  else if (type != TouchEventType::kMoved)
    state.letGo(*node);
}

void textRunHorizontalScrollAction(Text* label, std::optional<std::string_view> text, bool isCentred) {
  if (!label) return;
  label->stopAllActions();
  if (text) label->setString(*text);
  const Node* window = label->getParent();
  if (!window) return;

  // Remembers where the layout has put the label, since a shorter text goes back there.
  constexpr std::string_view kHomeX = "marqueeX", kHomeAnchor = "marqueeAnchor";
  if (!label->getUserValue(kHomeX)) {
    label->setUserValue(kHomeX, label->getPosition().x);
    label->setUserValue(kHomeAnchor, label->getAnchorPoint().x);
  }
  float anchorY = label->getAnchorPoint().y, y = label->getPosition().y;
  // Undoes what an earlier marquee has changed, before the new text is measured and placed. Only x
  // is restored; y stays as it is now.
  label->setAnchorPoint({static_cast<float>(label->getUserValue(kHomeAnchor).asNumber()), anchorY});
  label->setPosition(static_cast<float>(label->getUserValue(kHomeX).asNumber()), y);

  float overflow = label->getWidth() - window->getWidth();
  if (overflow > 0) {
    label->setAnchorPoint({0, anchorY});
    label->setPosition(0, y);
    // Runs at 10 points a second. A label 300 wide in a window of 200 moves 120 points in 12
    // seconds, and stops with its right end 20 points inside the window's edge.
    runMarquee(*label, {overflow + 20, (overflow + 20) * 0.1f, 2, 2, 0});
  } else if (isCentred) {
    label->setPosition(centredX(*window, *label), y);
  }
}

void textHorizontalScrollAction(Node* window, Text* label, std::string_view name, bool isCentred) {
  if (!window || !label) return;
  label->stopAllActions();
  float overflow = label->getWidth() - window->getWidth();
  label->changeParent(window);
  label->setName(name);
  bool isCentredHere = overflow <= 0 && isCentred;
  // A label that is too long starts with its left edge at 0 even if it should be centred, so that
  // its beginning can be read. The anchor stays, so x makes up for it.
  label->setPosition(isCentredHere ? centredX(*window, *label) : label->getWidth() * label->getAnchorPoint().x,
                     window->getHeight() / 2);
  if (overflow > 0) runMarquee(*label, {overflow + 5, overflow * 0.1f, 0, 1, 1});
}

void runListViewOffHeightAction(ListView* list, Callback<void()> callback) {
  enterRows(list, {0, 0.02f, {0, -30}, 0.2f, false}, std::move(callback));
}

void runListViewOffWidthAction(ListView* list, Callback<void()> callback) {
  enterRows(list, {0.01f, 0.04f, {110, 0}, 0.16f, true}, std::move(callback));
}

void runListViewFadeInAction(ListView* list, Callback<void()> callback) {
  enterRows(list, {0.03f, 0, {}, 0.2f, false}, std::move(callback));
}

Ref<Node> createTipsBreathingAnim(Node* label) {
  Ref<Clip> clip = Clip::create("loop_dianjikongbaichu");
  // Without the slot "tips", the label stays untouched where it is, and the clip has no parent
  // yet.
  if (!clip || !label || !clip->getSlot("tips")) return clip;
  // Keeps the label alive while it moves from its parent into the clip.
  Ref<Node> kept(label);
  if (Node* parent = label->getParent()) {
    // Puts the clip at the label's middle, so this must come before the anchor changes. With
    // anchor {0, 0}, a label of 100 x 20 gives an offset of {50, 10}.
    Vec2 fromAnchor = Vec2{0.5f, 0.5f} - label->getAnchorPoint();
    clip->setPosition(label->getPosition() + Vec2{label->getWidth() * fromAnchor.x, label->getHeight() * fromAnchor.y});
    parent->addChild(clip, label->getZOrder());
  }
  label->setAnchorPoint({0.5f, 0.5f});
  clip->putInSlot("tips", kept);
  return clip;
}

}  // namespace GameStyle
