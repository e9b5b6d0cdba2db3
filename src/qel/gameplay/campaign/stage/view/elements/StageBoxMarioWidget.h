#pragma once

#include "qel/gameplay/campaign/stage/view/elements/BaseStageElementWidget.h"

// A box whose reward springs out of it at a tap.
class StageBoxMarioWidget : public BaseStageElementWidget {
 public:
  using BaseStageElementWidget::BaseStageElementWidget;

  void setupView(const StagePointBox& pointBox) override;
  void updateView() override { showChest(getPointBox().getRealBoxState()); }
  // Lets the first of the rewards spring out of the box.
  void showAnim(Node* panel, const Value& rewards);

 protected:
  bool takesEveryRelease() const override { return true; }
  void onTap(Node*) override;
};
