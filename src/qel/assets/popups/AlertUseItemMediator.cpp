/*
 * Fills a popup that asks for confirmation with an item's icon, a title and a rich text, and
 * reports the choice through `close`. The three ways out give different responses: `kOK`,
 * `kCancel`, or `kClose` for the frame's close action and a tap on the mask. It uses up nothing
 * itself, so that is left to the caller or a subclass.
 */
#include "qel/assets/popups/AlertUseItemMediator.h"

#include "engine/nodes/RichText.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"

void AlertUseItemMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _itemId = data["itemId"].asText();
  bindFrame(data["title"].asText(), whileAlive([this] { onTouchMaskLayer(); }));
  bindWidget<TwoLevelMainButton>(
      "main.btn_sure",
      {.text = Strings::get("Common_OK"), .onClick = whileAlive([this] { onClickOK(); }), .mustBeMeant = true});
  bindWidget<TwoLevelViceButton>("main.btn_cancel", {.text = Strings::get("Common_Cancel"),
                                                     .onClick = bind(&AlertUseItemMediator::onClickCancel)});
  // If no icon can be made for the id, its place stays empty.
  if (Ref<IconWidget> icon = IconFactory::createIcon(Value::map({{"id", _itemId}})))
    GameStyle::addToWithAnchorPoint(child("main.icon"), icon, 0.5f, 0.5f);
  Node* area = child("main.tips");
  GameStyle::addToWithAnchorPoint(
      area, GameStyle::createRichText(data["tips"].text(), area->getWidth(), 22, {35, 46, 63}), 0, 0.5f);
}

// An override has to call this or close the popup itself, or else the button leaves it open.
void AlertUseItemMediator::onClickOK() { close(Value::map({{"response", AlertResponse::kOK}})); }
void AlertUseItemMediator::onClickCancel() { close(Value::map({{"response", AlertResponse::kCancel}})); }
void AlertUseItemMediator::onTouchMaskLayer() { close(Value::map({{"response", AlertResponse::kClose}})); }
