#include "qel/assets/widgets/PopupNormalWidget.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/assets/widgets/ButtonTouch.h"
#include "qel/utils/LeavingScreen.h"

namespace {

constexpr std::string_view kPopupLayout = "asset/ui/common/popup_frame";

}  // namespace

PopupNormalWidget::PopupNormalWidget(Node* node, const Options& options) : BaseWidget(node) {
  GameStyle::dressWithLayout(node, kPopupLayout);
  if (node->getChildByName("night")) {
    auto* paper = child<Image>("frame_paper");
    paper->setSizeFixed(true);
    paper->setPicture("asset/ui/common/bg_night.png");
  }
  // The title's plate fits between the frame's corners, also on a narrow popup.
  constexpr float kWidestPlate = 380, kCorners = 170;
  GameStyle::setContentWidth(node->child("title_plate"), std::min(kWidestPlate, node->getWidth() - kCorners));
  _title = child<Text>("Text_title");
  _closeButton = child("btn_close");
  setTitle(options.title);
  _closeButton->setTouchEnabled(true);
  _closeButton->setUserValue(kTakesBackKey, true);
  _closeButton->addTouchEventListener([touch = ButtonTouch{options.onClose, options.btnHandler, "Se_Click_Close_2"}](
                                          Node* sender, TouchEventType type) { touch.follow(sender, type); });
}

Ref<Node> PopupNormalWidget::createWidgetNode() { return Layouts::load(kPopupLayout); }

void PopupNormalWidget::setTitle(std::string_view title) { _title->setString(title); }

NewPopupTitle::NewPopupTitle(Node* node, const Options& options) : BaseWidget(node) {
  _title = dynamic_cast<Text*>(node);
  if (!_title) _title = node->child<Text>("Text_title");
  if (!_title) {
    auto title = make<Text>("", 28);
    title->setFont("primary");
    title->setPosition(node->getWidth() / 2, node->getHeight() / 2);
    node->addChild(title);
    _title = title.get();
  }
  GameStyle::setTitleTextEffect(_title);
  updateView(options);
}

void NewPopupTitle::updateView(const Options& options) { _title->setString(options.title); }
