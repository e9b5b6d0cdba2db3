/*
 * Sets up what reward box popups have in common: frame, buttons, nodes for the states of the box,
 * and the icons. `enterWithData` hands the data to the virtual `setupView`, and a subclass builds
 * on that, calling `addRewardIcons` and `setDescription` as it needs.
 */
#include "qel/assets/popups/BaseRewardBoxMediator.h"

#include "engine/nodes/Text.h"
#include "qel/assets/icons/IconGroupWidget.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"

void BaseRewardBoxMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  setupView(data);
}

// An override must call this before it uses the node members or `setDescription`, since they are
// null until then. It starts with the claim button and the "received" picture hidden, so a
// subclass shows whichever fits the state of the box.
void BaseRewardBoxMediator::setupView(const Value& data) {
  std::string title = data.has("title") ? data["title"].asText() : Strings::get("RewardBox_Title");
  bindFrame(title);
  _sureBtn = child("main.btn_sure");
  _receiveBtn = child("main.btn_receive");
  _hasReceivedImg = child("main.img_received");
  _normalBoxInfo = child("main.normal_box_info");
  bindWidget<TwoLevelViceButton>(
      _sureBtn, {.text = Strings::get("Common_OK"), .onClick = bind(&BaseRewardBoxMediator::onClickSure)});
  bindWidget<TwoLevelMainButton>(
      _receiveBtn, {.text = Strings::get("RewardBox_Claim"), .onClick = bind(&BaseRewardBoxMediator::onClickSure)});
  _receiveBtn->setVisible(false);
  _hasReceivedImg->setVisible(false);
}

void BaseRewardBoxMediator::addRewardIcons(const Value& rewards, Vec2 offset) {
  Node* place = child("main.icons");
  auto group = make<IconGroupWidget>();
  place->addChild(group);
  // Seven rewards make a row of five and a row of two. The callback gives each icon its touch
  // handling for its own reward.
  group->refresh(rewards, IconGroupWidget::Style{.columns = 5}, [this](BaseIconWidget* icon, int, const Value& reward) {
    IconFactory::bindTouchHander(icon, this, reward);
  });
  group->setPosition(Vec2{place->getWidth() / 2, place->getHeight() / 2} + offset);
}

void BaseRewardBoxMediator::setDescription(std::string_view text) {
  // A layout without this label is accepted, and the text is then dropped.
  if (auto* label = _normalBoxInfo->child<Text>("desc_text")) label->setString(text);
}

void BaseRewardBoxMediator::onClickSure() { close(Value::map({{"response", AlertResponse::kOK}})); }
