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
    auto line = make<Node>();
    line->setCascade(true);
    line->setOpacity(0);
    line->setPosition(0, -kLineHeight * static_cast<float>(i));
    auto name = make<Text>(lines[i].attrType, 24), number = make<Text>(lines[i].attrNum, 24);
    GameStyle::setQualityTextEffect(name.get());
    GameStyle::setQualityTextEffect(number.get(), 2);
    line->addChild(name);
    line->addChild(number);
    GameStyle::autoArrangeWidgetsHorizontally(line.get(), 8);
    GameStyle::autoCenteredHorizontally(line.get());
    getView()->addChild(line);
    line->runAction(
        act::sequence({act::delay(kStep * static_cast<float>(i) / _speed), CombatChangeAction(), act::removeSelf()}));
  }
}

void TextFloatWidget::checkHeroExpChange(int64_t gainedExp) {
  if (gainedExp > 0) createAttrNodes({{Strings::get("Common_Exp"), StringFormat("+{}", gainedExp)}});
}
