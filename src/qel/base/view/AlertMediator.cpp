/*
 * Fills an alert from the data it is opened with: frame, text, one or two buttons and an optional
 * timer. The buttons, the frame's close button, the timer and a tap on the mask all end in
 * `close`. Their close data come from the virtual `makeAnswer`, so a derived alert can add to
 * every one of these answers by overriding that method.
 */
#include "qel/base/view/AlertMediator.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr Color kInk{35, 46, 63};

}  // namespace

void AlertMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  // Kept because the click sound and `notMaskClose` are looked up later, when the player taps.
  _data = data;
  getView()->setUserValue(kMustAnswer, data["mustAnswer"]);
  bindFrame(data["title"].asText(), bind(&AlertMediator::onClickClose));
  showContent(data["content"].asText());
  showButtons(data["sureBtn"], data["cancelBtn"]);
  if (data.has("closeTime"))
    getView()->runAction(act::sequence(
        {act::delay(static_cast<float>(data["closeTime"].asNumber())), act::call(bind(&AlertMediator::onClickClose))}));
}

// Tries font sizes 24, 21 and 18 and takes the first that fits. At 18 the text is used even if it
// is too high, and then stands out of the area.
void AlertMediator::showContent(const std::string& content) {
  Node* area = child("main.content");
  constexpr float kRoomAbove = 14;
  Ref<RichText> text;
  for (const int fontSize : {24, 21, 18}) {
    text = GameStyle::createRichText(content, area->getWidth(), fontSize, kInk);
    // An area 100 high takes a text of up to 86. As the text is centred, the spare 14 is split
    // between above and below.
    if (text->getHeight() + kRoomAbove <= area->getHeight()) break;
  }
  text->setAlign(TextAlign::kCenter);
  text->setAnchorPoint({0.5f, 0.5f});
  text->setPosition(area->getWidth() / 2, area->getHeight() / 2);
  area->addChild(text);
}

void AlertMediator::showButtons(const Value& sure, const Value& cancel) {
  auto caption = [](const Value& button, std::string_view otherwise) {
    return button.has("btnText") ? button["btnText"].asText() : Strings::get(otherwise);
  };
  Node *sureNode = child("main.btn_sure"), *cancelNode = child("main.btn_cancel");
  // `mustBeMeant` is set only when there is a second button to choose.
  bindWidget<TwoLevelMainButton>(sureNode, {.text = caption(sure, "Common_OK"),
                                            .onClick = bind(&AlertMediator::onClickSure),
                                            .mustBeMeant = !cancel.isNothing()});
  if (cancel.isNothing()) {
    cancelNode->setVisible(false);
    // A single button goes halfway between the two places: from x 400 and 700 to 550.
    sureNode->setPosition((sureNode->getPosition() + cancelNode->getPosition()) * 0.5f);
    return;
  }
  bindWidget<TwoLevelViceButton>(
      cancelNode, {.text = caption(cancel, "Common_Cancel"), .onClick = bind(&AlertMediator::onClickCancel)});
}

Value AlertMediator::makeAnswer(const char* response) const { return Value::map({{"response", response}}); }

void AlertMediator::onClickSure() {
  if (_data.has("clickOkSound")) qelAudio::play(_data["clickOkSound"].text());
  answer(AlertResponse::kOK);
}

void AlertMediator::onTouchMaskLayer() {
  if (!_data["notMaskClose"].isOn()) close();
}

void AlertMediator::close(const Value& data) {
  // A call without data, such as the one for a tap on the mask, counts as `kClose`. Data from a
  // caller go through unchanged, without `makeAnswer`.
  QelPopupViewMediator::close(data.isNothing() ? makeAnswer(AlertResponse::kClose) : data);
}

void CloseNextAlertMediator::enterWithData(const Value& data) {
  AlertMediator::enterWithData(data);
  setText("main.txt_next", Strings::get("Alert_DontAskAgain"));
}

Value CloseNextAlertMediator::makeAnswer(const char* response) const {
  Value answer = AlertMediator::makeAnswer(response);
  // A layout without the box leaves `openState` out, so whoever reads the answer can't count on
  // it.
  if (auto* box = getView()->child<CheckBox>("main.CheckBox_next")) answer.set("openState", box->isSelected());
  return answer;
}
