#include "qel/gameplay/trade/recruit/view/parts/RecruitHeroBatchWidget.h"

#include "engine/nodes/Actions.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/recruit/model/RecruitPool.h"
#include "qel/utils/LeavingScreen.h"

Ref<Node> RecruitHeroBatchWidget::createWidgetNode(Node* screen, const Node* button) {
  constexpr float kAboveButton = 80;
  const Ref<Node> node = Layouts::load("asset/ui/recruit/batch");
  const Vec2 middle = button->convertToWorldSpace({button->getWidth() / 2, button->getHeight() / 2});
  node->setPosition(GameStyle::keepInside(screen->convertToNodeSpace(middle) + Vec2{0, kAboveButton},
                                          {node->child("panel")->getWidth(), 0}, screen->getContentSize()));
  screen->addChild(node, 5);
  return node;
}

void RecruitHeroBatchWidget::show() {
  constexpr float kMargin = 12;
  Node *panel = child("panel"), *rows = child("panel.rows");
  const float rowHeight = child("clone_row")->getHeight();
  float top = kMargin + rowHeight * static_cast<float>(_options.pools.size());
  panel->setContentSize({panel->getWidth(), top + kMargin});
  rows->removeAllChildren();
  for (RecruitPool* pool : _options.pools) {
    const Ref<Node> row = createRow(*pool);
    row->setPosition(0, top -= rowHeight);
    rows->addChild(row);
  }
  child("beside")->setUserValue(kGoesWithBackKey, true);
  child("beside")->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) setVisible(false);
  }));
  setVisible(true);
  panel->setScale(0.6f);
  panel->runAction(act::easeBackOut(act::scaleTo(0.16f, 1)));
}

Ref<Node> RecruitHeroBatchWidget::createRow(RecruitPool& pool) {
  const Ref<Node> row = ui::copyOf(child("clone_row"), StringFormat("pool{}", pool.getRecruitTimes()));
  fillCostLine(*this, row->child("cost"), pool.getToppedUpCosts());
  auto* button = row->child<Button>("btn");
  button->setTitleText(Strings::get("Recruit_UI7", {{"num", pool.getRecruitTimes()}}));
  ui::onTap(*this, button, [this, &pool] {
    setVisible(false);
    _options.onPick(pool);
  });
  button->setSwallowTouches(true);
  return row;
}
