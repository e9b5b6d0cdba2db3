#include "qel/assets/widgets/CombatChangeWidget.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/style/LayoutFunctions.h"

namespace {
constexpr std::string_view kLayout = "asset/ui/common/combat_change";
}

CombatChangeWidget::CombatChangeWidget(Node* node, const Options&) : BaseWidget(node) {
  GameStyle::dressWithLayout(node, kLayout);
  _number = child<Text>("txt_number");
  _change = child<Text>("txt_change");
  node->setVisible(false);
}

Ref<Node> CombatChangeWidget::createWidgetNode() { return Layouts::load(kLayout); }

void CombatChangeWidget::runAnim(int64_t curCombat, int64_t targetCombat) {
  Node* view = getView();
  view->stopAllActions();
  lift(0);
  view->setVisible(true);
  view->setOpacity(255);
  _change->setString(StringFormat("{}{}", targetCombat >= curCombat ? "+" : "", targetCombat - curCombat));
  _number->stopAllActions();
  _number->runAction(NumScrollAction({.textNode = _number, .startNum = curCombat, .endNum = targetCombat}));
  auto floatOff = TweenAction(0.4f, 0, 60, whileAlive([this](Node&, float height) { lift(height); }));
  view->runAction(act::sequence({act::delay(1), act::spawn({floatOff, act::fadeOut(0.4f)}), act::hide(),
                                 act::call(whileAlive([this] { lift(0); }))}));
}

void CombatChangeWidget::lift(float height) {
  getView()->setPosition(getView()->getPosition() + Vec2{0, height - std::exchange(_lift, height)});
}
