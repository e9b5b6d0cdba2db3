#include "qel/assets/widgets/TextFloatWidget.h"

#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/base/text/Strings.h"

Ref<Node> TextFloatWidget::createWidgetNode() {
  auto node = make<Node>();
  node->setAnchorPoint({0.5f, 0.5f});
  return node;
}

void TextFloatWidget::createAttrNodes(const std::vector<Line>& lines) {
  constexpr float kStep = 0.1f, kLineHeight = 34;
  for (size_t i = 0; i < lines.size(); ++i) {
    Node* line = addLine(lines[i]);
    line->setOpacity(0);
    line->setPosition(0, -kLineHeight * static_cast<float>(i));
    line->runAction(act::sequence(
        {act::delay(kStep * static_cast<float>(i) / _options.speed), CombatChangeAction(), act::removeSelf()}));
  }
}

Node* TextFloatWidget::addLine(const Line& line) {
  const auto node = make<Node>();
  node->setCascade(true);
  const auto name = make<Text>(line.attrType, 24), number = make<Text>(line.attrNum, 24);
  GameStyle::setQualityTextEffect(name.get());
  GameStyle::setQualityTextEffect(number.get(), 2);
  number->setName("number");
  node->addChild(name);
  node->addChild(number);
  GameStyle::autoArrangeWidgetsHorizontally(node.get(), 8);
  GameStyle::autoCenteredHorizontally(node.get());
  getView()->addChild(node);
  return node.get();
}

void TextFloatWidget::checkHeroExpChange(int64_t gainedExp) {
  constexpr float kRise = 80;
  if (gainedExp <= 0) return;
  const Ref<Node> standing = _options.checkMaxTip ? _expLine.lock() : Ref<Node>();
  _shownExp = gainedExp + (standing ? _shownExp : 0);
  Node* line = addLine({Strings::get("Common_Exp"), StringFormat("+{}", _shownExp)});
  _expLine = WeakRef<Node>(line);
  line->setOpacity(standing ? standing->getOpacity() : 0);
  if (standing) line->setPosition(standing->getPosition());
  if (standing) standing->removeFromParent();
  const float secondsLeft = 1 - line->getPosition().y / kRise;
  line->runAction(act::sequence({act::spawn({act::moveTo(secondsLeft, {0, kRise}), act::fadeTo(secondsLeft, 255)}),
                                 act::delay(0.1f), act::fadeOut(1), act::removeSelf()}));
}

void TextFloatWidget::clear() { getView()->removeAllChildren(); }
