#pragma once

#include "qel/gameplay/campaign/stage/view/elements/BaseStageElementWidget.h"

// A box that runs away along a route of points, and gives something wherever it is caught. The widget belongs to one
// of these points; its point box is that of the route's start.
class StageBoxRunWidget : public BaseStageElementWidget {
 public:
  using BaseStageElementWidget::BaseStageElementWidget;

  // Before `setupView`; else it is at the start.
  void standAt(const BaseStagePoint& point) { _point = &point; }
  void setupView(const StagePointBox& pointBox) override;
  void updateView() override;
  const StagePointBox& getStart() const { return getPointBox(); }
  // It hasn't run on, or is just being caught.
  bool isWaiting() const { return !_hasLeft; }

  // Hops that far and hands over to the target point; it fades first unless it stays in sight there.
  void playBoxRunAnim(float distanceX, float distanceY, bool isShow, const std::string& targetPointId);
  // At the end of its route.
  void playBoxVisibleAnim();
  void playRunBoxQiPaoAnim(std::string_view textKey);
  // What it says at this point: {`text1`, `text2`}.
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
