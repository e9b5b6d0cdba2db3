#include "qel/gameplay/campaign/stage/view/elements/StageBoxTimesWidget.h"

#include "engine/nodes/Actions.h"
#include "qel/base/server/ServerClock.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/rules/stage/StageRules.h"

void StageBoxTimesWidget::setupView(const StagePointBox& pointBox) {
  BaseStageElementWidget::setupView(pointBox);
  addChest(child("box"), [this] { return getPointBox().hasRedPoint(); });
}

void StageBoxTimesWidget::updateView() {
  if (getState() == StageBoxState::kCannotReceive) return showChest(StageBoxState::kCannotReceive);
  const bool isOpened = getPointBox().getTimes() >= StageRules::getFirstTimes(getPointBox().getConfig());
  showChest(isOpened ? StageBoxState::kHasReceived : StageBoxState::kCanReceive);
}

void StageBoxTimesWidget::onTap(Node*) {
  constexpr int64_t kLeastPauseMs = 500;
  if (getState() == StageBoxState::kHasReceived && runBoxCheck()) return;
  if (ServerClock::nowMs() - _lastClickTime < kLeastPauseMs) return;
  _lastClickTime = ServerClock::nowMs();
  if (wasDragged()) return;

  const Value& config = getPointBox().getConfig();
  const int count = getPointBox().getTimes(), most = StageRules::getLastTimes(config);
  if (count < StageRules::getFirstTimes(config)) return openBoxPopup(StageBoxType::kPointBox);
  if (getState() != StageBoxState::kCanReceive) return;
  ++_clickTime;
  if (count >= most && !config["continue"].isOn()) return;
  child("box")->runAction(act::sequence({act::moveBy(0.1f, {0, 10}), act::moveBy(0.1f, {0, -10})}));
  react(getPointBox().getContentMaps()[std::min(count + 1, most)], count < most);
  if (count < most) countTap();
}

void StageBoxTimesWidget::react(const Value& record, bool isCounted) {
  if (record["text"].empty()) return;
  const Callback<void()> countAgain = [this, isCounted] {
    if (isCounted) countTap();
  };
  if (record["textType"] == 1) return countAgain();
  if (_clickTime > record["text"].size()) return;
  Node* panel = child("box");
  if (Node* old = panel->getChildByName("bubble")) old->removeFromParent();
  showBubble(panel, {panel->getWidth() / 2, panel->getHeight() / 2}, record["text"][_clickTime - 1].text(), countAgain);
}

void StageBoxTimesWidget::countTap() { _boxes->requestSpecialBoxClick(getMapId(), getPoint().getId()); }
