#pragma once

#include "qel/gameplay/campaign/stage/view/elements/BaseStageElementWidget.h"

// A box that claims to be empty, but gives more to players who keep tapping. The server counts the taps.
class StageBoxTimesWidget : public BaseStageElementWidget {
 public:
  using BaseStageElementWidget::BaseStageElementWidget;

  void setupView(const StagePointBox& pointBox) override;
  void updateView() override;

 protected:
  bool takesEveryRelease() const override { return true; }
  void onTap(Node*) override;

 private:
  void react(const Value& record, bool isCounted);
  void countTap();

  int64_t _lastClickTime = 0;
  size_t _clickTime = 0;
};
