#pragma once

#include "qel/base/server/ServerClock.h"
#include "qel/gameplay/campaign/stage/view/elements/BaseStageElementWidget.h"

// A box that can be opened before its point is passed, and then laughs at the player.
class StageBoxTrapWidget : public BaseStageElementWidget {
 public:
  using BaseStageElementWidget::BaseStageElementWidget;

  void setupView(const StagePointBox& pointBox) override {
    BaseStageElementWidget::setupView(pointBox);
    addChest(child("box"), [this] { return getPointBox().hasRedPoint(); });
  }
  void updateView() override {
    if (getState() == StageBoxState::kHasReceived) return showChest(StageBoxState::kHasReceived);
    showChest(getPoint().isPass() ? StageBoxState::kCanReceive : StageBoxState::kCannotReceive);
  }
  // True if the box was opened less than its `duration` ago.
  bool isInEarlyTime() const {
    return ServerClock::nowMs() / 1000 - getPointBox().getObtainTime() < getPointBox().getConfig()["duration"].asInt();
  }

 protected:
  void onTap(Node*) override {
    const bool isPassed = getPoint().isPass();
    if (getState() == StageBoxState::kHasReceived) {
      if (isPassed && runBoxCheck()) return;
      if (!isPassed || !isInEarlyTime()) return laugh();
    }
    openBoxPopup(StageBoxType::kPointBox, whileAlive([this, isPassed] {
                   if (!isPassed) laugh();
                 }));
  }

 private:
  void laugh() { runQiPaoAction("EM07P02_EliteEggText_1"); }
};
