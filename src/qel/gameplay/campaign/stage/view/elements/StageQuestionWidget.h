#pragma once

#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/view/elements/BaseStageElementWidget.h"

// A figure beside a point, who asks a question once the point is passed.
class StageQuestionWidget : public BaseStageElementWidget {
 public:
  using BaseStageElementWidget::BaseStageElementWidget;
  static Ref<Node> createWidgetNode() { return Layouts::load("asset/ui/Element_hero"); }

  void setupView(const StagePointBox& pointBox) override {
    BaseStageElementWidget::setupView(pointBox);
    if (Ref<Image> head = RoleFactory::createRolePic(pointBox.getConfig()["modelId"].text(), RolePicType::kHead))
      child("hero.head")->addChild(head);
    takeTouches(child("hero"));
  }
  void updateView() override { child("hero")->setGray(getState() == StageBoxState::kCannotReceive); }

 protected:
  void onTap(Node*) override {
    if (getState() == StageBoxState::kHasReceived) runBoxCheck();
    if (getState() == StageBoxState::kCanReceive)
      dispatch(PopupEvent("StageAnswerTipView", Value::map({{"config", getPointBox().getConfig()}})));
  }
};
