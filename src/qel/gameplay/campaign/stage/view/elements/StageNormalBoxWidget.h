#pragma once

#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/view/elements/BaseStageElementWidget.h"

// A plain box. It opens once its point is passed; until then a tap shows what it holds.
class StageNormalBoxWidget : public BaseStageElementWidget {
 public:
  using BaseStageElementWidget::BaseStageElementWidget;

  void setupView(const StagePointBox& pointBox) override {
    BaseStageElementWidget::setupView(pointBox);
    addChest(child("box"), [this] { return getPointBox().hasRedPoint(); });
  }
  void updateView() override { showChest(getState()); }

 protected:
  std::string_view getClickSound() const override { return "Se_Click_Box"; }
  void onTap(Node*) override {
    if (getState() == StageBoxState::kHasReceived && runBoxCheck()) return;
    if (getState() == StageBoxState::kCanReceive)
      _boxes->requestOpenPointBox(getMapId(), getPoint().getId());
    else
      openBoxPopup(StageBoxType::kPointBox);
  }
};
