/*
 * Builds the small things that screens need again and again: buttons, messages, questions, reward
 * icons and fitted text. Functions that take a place lay out their content by the place's width
 * and height, so the place must have its size before the call. What can happen later, such as a
 * tap or an answer, is bound to the screen with `whileAlive`.
 */
#include "qel/assets/Shorthand.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/RichText.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/ViewPart.h"

void ui::onTap(Injectable& screen, Node* node, Callback<void()> action, std::string_view sound) {
  // The sound's name is copied, because the text behind a `string_view` may be gone by the time of
  // the tap.
  GameStyle::setBtnClickEffect(node, screen.whileAlive([action, sound = std::string(sound)](Node*, TouchEventType) {
    if (!sound.empty()) qelAudio::play(sound);
    action();
  }));
}

void ui::toast(const Injectable& screen, std::string_view textKey, const Value& parameters) {
  screen.dispatch(ShowTipEvent(Strings::get(textKey, parameters)));
}

// A question with `silence` opens the view that has a box to tick; otherwise the plain alert
// opens. Both give their answer to the same callback.
void ui::ask(Injectable& screen, const Question& question, Callback<void()> onConfirmed) {
  Value alert = Value::map({{"title", Strings::get(question.title)},
                            {"content", question.content},
                            {"sureBtn", Value::map({{"btnText", Strings::get(question.sure)}})}});
  if (question.notMaskClose) alert.set("notMaskClose", true);
  if (!question.cancel.empty()) alert.set("cancelBtn", Value::map({{"btnText", Strings::get(question.cancel)}}));
  // Ticking the box counts only together with a confirmation. After a cancel, neither callback
  // runs, and the question will be asked again.
  const auto act = [silence = question.silence, onConfirmed](const Value& answer) {
    if (!isConfirmed(answer)) return;
    if (answer["openState"].isOn()) silence();
    onConfirmed();
  };
  screen.dispatch(PopupEvent(question.silence ? "CloseNextAlertView" : "alertView", alert, screen.whileAlive(act)));
}

// The copy has no parent yet. Without a `name`, it keeps the one that the template has.
Ref<Node> ui::copyOf(const Node* model, std::string_view name) {
  const Ref<Node> copy = model->clone();
  copy->setVisible(true);
  if (!name.empty()) copy->setName(name);
  return copy;
}

void ui::putInto(Node* place, const Ref<Node>& node, float scale) {
  // Comes before the test for null, so that a null node still empties the place.
  place->removeAllChildren();
  if (!node) return;
  node->setScale(scale);
  node->setPosition(place->getWidth() / 2, place->getHeight() / 2);
  place->addChild(node);
}

void ui::showReward(ViewPart& screen, Node* place, const Value& reward, float scale) {
  const Ref<IconWidget> icon = IconFactory::createRewardIcon(reward, {.isWidget = true});
  putInto(place, icon, scale);
  // `createRewardIcon` may return null. The place is then left empty, without a touch handler.
  if (icon) IconFactory::bindTouchHander(icon.get(), &screen, reward, {.needDelay = true, .stopActionWhenMove = true});
}

void ui::writeInto(Node* place, std::string_view markup, float fontSize, Color color) {
  constexpr float kSmallestFont = 13;
  Ref<RichText> text = GameStyle::createRichText(markup, place->getWidth(), fontSize, color);
  // Tries again one size smaller: from 19, down to 13 in at most seven rounds. At the smallest
  // size the text is written even if it is too high. The place keeps its old content until a size
  // is chosen.
  if (text->getHeight() > place->getHeight() && fontSize > kSmallestFont)
    return writeInto(place, markup, fontSize - 1, color);
  text->setName("text");
  text->setAnchorPoint({0, 1});
  text->setPosition(0, place->getHeight());
  place->removeAllChildren();
  place->addChild(text);
}

// Unlike `putInto`, this leaves the place's other children there. The place owns the clip, so the
// returned pointer is good only while the clip stays in it.
Clip* ui::addClip(Node* place, std::string_view name, int zOrder) {
  const Ref<Clip> clip = Clip::create(name);
  clip->setName(name);
  clip->setPosition(place->getWidth() / 2, place->getHeight() / 2);
  place->addChild(clip, zOrder);
  return clip.get();
}
