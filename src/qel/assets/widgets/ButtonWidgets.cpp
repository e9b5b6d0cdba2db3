#include "qel/assets/widgets/ButtonWidgets.h"

#include "engine/stage/Aim.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/assets/widgets/ButtonTouch.h"
#include "qel/base/text/TextTemplate.h"

namespace {

struct LevelLook {
  Size size;
  float fontSize;
  std::string_view mainPicture, vicePicture;
};

const LevelLook& lookOf(ButtonLevel level) {
  static constexpr LevelLook kLooks[] = {
      {{200, 72}, 30, "asset/ui/common/btn_yellow_big.png", "asset/ui/common/btn_blue_big.png"},
      {{180, 62}, 26, "asset/ui/common/btn_yellow.png", "asset/ui/common/btn_blue.png"},
      {{130, 48}, 22, "asset/ui/common/btn_yellow_small.png", "asset/ui/common/btn_blue_small.png"},
  };
  return kLooks[static_cast<int>(level)];
}

constexpr float kCaptionMargin = 40;

// Returns the layout's own button, or a new one in the middle of the node.
Button* findOrMakeButton(Node* node, Size size) {
  if (auto* button = dynamic_cast<Button*>(node)) return button;
  if (auto* button = node->child<Button>("button")) return button;
  auto button = make<Button>();
  button->setName("button");
  if (node->getWidth() == 0) node->setContentSize(size);
  button->setContentSize(node->getContentSize());
  button->setPosition(node->getWidth() / 2, node->getHeight() / 2);
  node->addChild(button);
  return button.get();
}

}  // namespace

ButtonWidget::ButtonWidget(Node* node, const Options& options, ButtonLevel level, ButtonColor color)
    : BaseWidget(node), _button(findOrMakeButton(node, lookOf(level).size)) {
  Size size = _button->getContentSize();
  _button->setPictures(color == ButtonColor::kMain ? lookOf(level).mainPicture : lookOf(level).vicePicture);
  _button->setContentSize(size.width > 0 ? size : lookOf(level).size);

  std::string text = options.text.empty() ? _button->getTitleText() : options.text;
  setButtonName(options.nameStringEnv ? TextTemplate(text).stringify(options.nameStringEnv) : text);
  TextEffectOptions effect{.fontSize = lookOf(level).fontSize};
  if (color == ButtonColor::kMain)
    GameStyle::setYellowBtnTextEffect(_button, effect);
  else
    GameStyle::setBlueBtnTextEffect(_button, effect);
  fitCaption();

  _button->setTouchEnabled(true);
  _button->addTouchEventListener([touch = ButtonTouch{options.onClick, options.handler, "Se_Click_Common_1"}](
                                     Node* sender, TouchEventType type) { touch.follow(sender, type); });
  if (options.showAnim) showAttention();
  if (options.mustBeMeant) _button->setUserValue(Aim::kMustBeMeant, true);
}

Ref<Node> ButtonWidget::createNode(ButtonLevel level) {
  auto node = make<Node>();
  node->setContentSize(lookOf(level).size);
  node->setAnchorPoint({0.5f, 0.5f});
  node->setCascade(true);
  return node;
}

Text* ButtonWidget::getNameText() const { return _button->getTitle(); }

void ButtonWidget::setButtonName(std::string_view text) {
  _button->setTitleText(text);
  fitCaption();
}

void ButtonWidget::fitCaption() {
  GameStyle::autoScaleWidgetByWidth(getNameText(), _button->getWidth() - kCaptionMargin, {.max = 1});
}

void ButtonWidget::setContentWidth(float width) {
  _button->setContentSize({width, _button->getHeight()});
  fitCaption();
  if (_button == getView()) return;
  getView()->setContentSize({width, getView()->getHeight()});
  _button->setPosition(width / 2, getView()->getHeight() / 2);
}

void ButtonWidget::showAttention() {
  constexpr float kEdge = 28;
  auto glow = make<Image>("asset/ui/common/img_icon_glow.png");
  glow->setName("glow");
  glow->setContentSize({_button->getWidth() + 2 * kEdge, _button->getHeight() + 2 * kEdge});
  glow->setPosition(_button->getWidth() / 2, _button->getHeight() / 2);
  _button->addChild(glow, -1);
  glow->runAction(act::repeatForever(FadeAction(0.9f)));
}
