#include "qel/gameplay/campaign/stage/view/elements/StageBoxRunWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/rules/stage/StageRules.h"

void StageBoxRunWidget::setupView(const StagePointBox& pointBox) {
  BaseStageElementWidget::setupView(pointBox);
  if (isFirstBox()) return addChest(child("box"), [this] { return getPointBox().hasRedPoint(); });
  addChest(child("box_2"), [this] { return !_hasLeft && getPoint().isPass(); });
}

void StageBoxRunWidget::updateView() {
  if (isFirstBox()) return showChest(getPointBox().getInitialStatus());
  showChest(getPoint().isPass() && !_hasLeft ? StageBoxState::kCanReceive : StageBoxState::kCannotReceive);
}

Value StageBoxRunWidget::describeOwnRun() {
  return describeRun(getPointBox()).set("box", Ref<StageBoxRunWidget>(this));
}

void StageBoxRunWidget::onTap(Node* panel) {
  if (isFirstBox() && panel != child("box_2"))
    return openBoxPopup(StageBoxType::kRunBox, whileAlive([this] {
                          dispatch(Event(EVT_RUN_BOX_CLICKED, Value::map({{"param", describeOwnRun()}})));
                        }));
  if (getPoint().isPass() && getPointBox().getStop() == getPoint().getId())
    _boxes->requestRunBoxClick(getMapId(), getPoint().getId(), describeOwnRun(), true);
}

Value StageBoxRunWidget::getQipaoText() const {
  return StageRules::findStop(getPointBox().getConfig(), getPoint().getId());
}

void StageBoxRunWidget::playBoxRunAnim(float distanceX, float distanceY, bool isShow,
                                       const std::string& targetPointId) {
  _hasLeft = true;
  getView()->setVisible(true);
  Node* runner = child("box_2");
  runner->setVisible(true);
  if (isFirstBox()) {
    const Ref<Clip> chest = Clip::create("chenga_xinbaoxiang");
    chest->setScale(0.3f);
    chest->setPosition(runner->getWidth() / 2, runner->getHeight() / 2);
    runner->child("box_anim_rect")->addChild(chest);
  }
  updateView();
  const auto handOver = whileAlive([this, runner, targetPointId] {
    runner->setVisible(false);
    dispatch(Event(EVT_ADD_RUN_BOX, Value::map({{"targetPointId", targetPointId}})));
  });
  runner->runAction(act::sequence({act::jumpBy(2, {distanceX, distanceY}, 50, 4),
                                   isShow ? act::delay(0) : act::fadeOut(0.5f), act::call(handOver)}));
  if (const Value words = getQipaoText(); words["text2"]) playRunBoxQiPaoAnim(words["text2"].text());
}

void StageBoxRunWidget::playBoxVisibleAnim() {
  _hasLeft = true;
  getView()->runAction(act::sequence({act::fadeOut(0.5f), act::hide()}));
}

void StageBoxRunWidget::playRunBoxQiPaoAnim(std::string_view textKey) {
  Node* runner = child("box_2");
  showBubble(runner, {runner->getWidth() / 2, runner->getHeight() / 2}, textKey, {});
}

void StageBoxRunWidget::releaseSelf() {
  _hasLeft = true;
  getView()->removeFromParent();
}
