#include "qel/gameplay/campaign/stage/view/elements/StageBoxMarioWidget.h"

#include "engine/nodes/Actions.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/utils/toast/ToastEvent.h"

void StageBoxMarioWidget::setupView(const StagePointBox& pointBox) {
  BaseStageElementWidget::setupView(pointBox);
  addChest(child("box"), [this] { return getPointBox().hasRedPoint(); });
}

void StageBoxMarioWidget::onTap(Node*) {
  const StageBoxState state = getPointBox().getRealBoxState();
  if (state == StageBoxState::kHasReceived && !runBoxCheck())
    dispatch(ShowTipEvent(Strings::get("MARIO_EliteEggText")));
  if (state == StageBoxState::kCanReceive)
    _boxes->requestOpenPointBox(getMapId(), getPoint().getId(), true,
                                whileAlive([this](const Value& rewards) { showAnim(child("box"), rewards); }));
}

void StageBoxMarioWidget::showAnim(Node* panel, const Value& rewards) {
  if (rewards.empty()) return;
  const Ref<Node> prize = Layouts::load("asset/ui/stage/prize");
  prize->child("icon")->addChild(IconFactory::createPic(rewards[0], {.width = 28}));
  prize->setText("txt_amount", "+" + rewards[0]["amount"].asText());
  prize->setScale(2);
  prize->setPosition(panel->getWidth() / 2, panel->getHeight() / 2 + 50);
  panel->addChild(prize);
  prize->runAction(
      act::sequence({act::moveBy(0.2f, {0, 80}), act::delay(0.2f), act::fadeOut(0.1f), act::removeSelf()}));
}
