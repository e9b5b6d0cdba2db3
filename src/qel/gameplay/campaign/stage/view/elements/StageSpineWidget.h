#pragma once

#include "engine/widgets/Layouts.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/view/elements/BaseStageElementWidget.h"

// A figure who appears once the point is passed, hands over a gift, and leaves.
class StageSpineWidget : public BaseStageElementWidget {
 public:
  using BaseStageElementWidget::BaseStageElementWidget;
  static Ref<Node> createWidgetNode() { return Layouts::load("asset/ui/Element_Spine"); }

  void setupView(const StagePointBox& pointBox) override {
    BaseStageElementWidget::setupView(pointBox);
    getView()->setZOrder(getView()->getZOrder() + 1);
    takeTouches(child("click_panel"));
  }
  // The figure is made only if it can be seen.
  void updateView() override {
    getView()->setVisible(getState() == StageBoxState::kCanReceive);
    Node* place = child("click_panel.figure");
    if (!getView()->isVisible() || !place->getChildren().empty()) return;
    if (Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(getPointBox().getConfig()["modelId"].text()))
      place->addChild(figure);
  }

 protected:
  bool takesEveryRelease() const override { return true; }
  void onTap(Node*) override {
    if (getState() != StageBoxState::kCanReceive) return;
    _boxes->requestOpenPointBox(
        getMapId(), getPoint().getId(), true, whileAlive([this](const Value& rewards) {
          dispatch(ViewEvent(EVT_SHOW_POPUP, "getRewardView", {}, Value::map({{"rewards", rewards}})));
        }));
  }
};
