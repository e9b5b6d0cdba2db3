#pragma once

#include "qel/gameplay/campaign/stage/view/elements/BaseStageElementWidget.h"

// A box that runs away along a route of points, and pays at each point at which it is caught. At each point that it
// reaches, it gets a new widget; `getPointBox` is that of the route's start.
class StageBoxRunWidget : public BaseStageElementWidget {
 public:
  using BaseStageElementWidget::BaseStageElementWidget;

  // Call it before `setupView`. Without it, the widget is at the start of the route.
  void standAt(const BaseStagePoint& point) { _point = &point; }
  void setupView(const StagePointBox& pointBox) override;
  void updateView() override;
  const StagePointBox& getStart() const { return getPointBox(); }
  // True until the box has left this point.
  bool isWaiting() const { return !_hasLeft; }

  // Hops by the distance and then dispatches EVT_ADD_RUN_BOX for the target point. Before that the box fades out,
  // unless `isShow` says that it stays visible at the target.
  void playBoxRunAnim(float distanceX, float distanceY, bool isShow, const std::string& targetPointId);
  // Fades out at the end of the route.
  void playBoxVisibleAnim();
  void playRunBoxQiPaoAnim(std::string_view textKey);
  // Returns what the box says at this point: {`text1`: when it is caught, `text2`: as it leaves}.
  Value getQipaoText() const;
  void releaseSelf();

 protected:
  const BaseStagePoint& getPoint() const override { return _point ? *_point : BaseStageElementWidget::getPoint(); }
  void onTap(Node*) override;

 private:
  bool isFirstBox() const { return &getPoint() == getPointBox().getOwner() && getPointBox().hasFirstBox(); }
  Value describeOwnRun();

  const BaseStagePoint* _point = nullptr;
  bool _hasLeft = false;
};
