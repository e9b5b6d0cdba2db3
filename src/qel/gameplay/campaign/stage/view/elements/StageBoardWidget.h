#pragma once

#include "engine/widgets/Layouts.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/view/elements/BaseStageElementWidget.h"

// A signpost beside a point. A tap shows its notice.
class StageBoardWidget : public BaseStageElementWidget {
 public:
  using BaseStageElementWidget::BaseStageElementWidget;
  static Ref<Node> createWidgetNode() { return Layouts::load("asset/ui/Element_Board"); }

  void setupView(const StagePointBox& pointBox) override {
    BaseStageElementWidget::setupView(pointBox);
    takeTouches(child("board"));
  }

 protected:
  void onTap(Node*) override {
    dispatch(PopupEvent("stageElementBoardView", Value::map({{"text", getPointBox().getConfig()["text"]}})));
  }
};
