/*
 * Draws the lap track: a bar, a chest for each box, and speech bubbles for some of them.
 * `refreshBottomBox` is the entry point and has to be called again after the activity changes. It
 * makes the chests anew each time but keeps the bubbles, which are children of the view and not of
 * the box row. A tap on a chest goes to the owner through `onOpen` if the box is ready, and
 * otherwise opens a popup with its contents.
 */
#include "qel/gameplay/events/activity/play/dice/CorvelGoTrackWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Fonts.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"

void CorvelGoTrackWidget::refreshBottomBox() {
  child<Bar>("bar")->setPercent(_options.activity->getRealPercent());
  setText("txt_laps", Strings::get("CorvelGO_Laps", {{"num", _options.activity->getCycleNum()}}));
  Node* boxes = child("boxes");
  boxes->removeAllChildren();
  for (int number = 1; number <= DiceRules::kBoxes; ++number) {
    const BoxState state = _options.activity->getTreasureBox()[number - 1];
    const Ref<Node> box = createBox(number, state);
    // Boxes stand at equal distances, with the last at the right end. This matches
    // `getRealPercent`, which gives each box an equal share, so the bar reaches a box just when
    // its laps are done.
    box->setPosition(boxes->getWidth() * float(number) / DiceRules::kBoxes, 0);
    boxes->addChild(box);
    Node* bubble = findBubble(number, boxes->getPosition() + box->getPosition());
    if (!bubble) continue;
    // The bubble outlives the refresh and may still run its endless loop. Without this, a second
    // loop would start beside it.
    bubble->stopAllActions();
    if (state == BoxState::kTaken)
      bubble->setVisible(false);
    else
      updateVisibleBubble(bubble);
  }
}

Ref<Node> CorvelGoTrackWidget::createBox(int number, BoxState state) {
  constexpr const char* kTiers[] = {"tongxiangdh", "yinxiangdh", "jinxiangdh"};
  const Ref<Node> box = ui::copyOf(child("clone_box"), "box" + std::to_string(number));
  // The state's number picks the letter in the clip's name: 0 gives a, 1 gives b, 2 gives c.
  const std::string letter(1, "abc"[static_cast<int>(state)]);
  // Two neighbouring boxes share a tier: 1 and 2 take the first, 3 and 4 the second, 5 and 6 the
  // third.
  ui::addClip(box->child("chest"), StringFormat("{}{}_baoxiangkaiqi", kTiers[(number - 1) / 2], letter))
      ->setScale(0.33f);
  box->child("dot")->setVisible(state == BoxState::kReady);
  box->child("star")->setVisible(_options.activity->isFestival());
  auto* label = box->child<Text>("txt_laps");
  label->setString(
      Strings::get("CorvelGO_UI_11", {{"num", _options.activity->getBoxRewardData()[number - 1]["amount"]}}));
  if (state == BoxState::kTaken) label->setTextColor(Color::hex(0xbdbfc3));
  // The state is captured as it is now. That holds because a refresh replaces the box along with
  // its tap handler.
  ui::onTap(*this, box.get(), [=, this] { showBoxReward(state, number); });
  return box;
}

Node* CorvelGoTrackWidget::findBubble(int number, Vec2 boxPlace) {
  const std::string name = "bubble" + std::to_string(number);
  const Value& words = _options.activity->getBoxesBubbleData()[std::to_string(number)];
  if (words && !getView()->child(name)) {
    const Ref<Node> bubble = ui::copyOf(child("clone_bubble"), name);
    bubble->setText("txt_words", Strings::get(words.text()));
    // The template's own position serves as the offset from the box.
    bubble->setPosition(boxPlace + bubble->getPosition());
    getView()->addChild(bubble);
  }
  return getView()->child(name);
}

// Shows and hides the bubble in turn, as long as it is on the stage.
void CorvelGoTrackWidget::updateVisibleBubble(Node* bubble) {
  const Value& times = _options.activity->getBoxesBubbleData();
  const auto shown = float(times["BubbleDuration"].asNumber(2)), hidden = float(times["BubbleGap"].asNumber(5));
  const Ref<Action> shrink = act::sequence({act::scaleTo(0.3f, 0), act::hide()});
  const Ref<Action> grow = act::sequence({act::show(), act::scaleTo(0.2f, 1.05f), act::scaleTo(0.03f, 1)});
  // Each spawn lasts as long as its longer part, so the waiting time includes the shrinking or
  // growing. With the defaults of 2 and 5 seconds, the bubble waits 2, is then away for 5
  // including the shrinking, and is back for 2, in a loop of 7 seconds.
  bubble->runAction(
      act::sequence({act::delay(shown), act::repeatForever(act::sequence({act::spawn({shrink, act::delay(hidden)}),
                                                                          act::spawn({grow, act::delay(shown)})}))}));
}

void CorvelGoTrackWidget::showBoxReward(BoxState state, int number) {
  if (state == BoxState::kReady) return _options.onOpen(number);
  const Value& box = _options.activity->getBoxRewardData()[number - 1];
  const std::string tips = Strings::get("CorvelGO_UI_12", {{"fontName", DEFAULT_TTF_FONT}, {"num", box["amount"]}});
  dispatch(
      PopupEvent("ActivityBoxView",
                 Value::map({{"rewardId", box["showReward"]}, {"tips", tips}, {"hasGet", state == BoxState::kTaken}})));
}
