#pragma once

#include "qel/gameplay/campaign/eventPoint/view/EventPointWidget.h"

class BagSystem;
class FlowerpotEventPoint;

// A flowerpot on its screen: empty, with a sprout and the time left, or in bloom.
class FlowerpotWidget : public EventPointWidget {
 public:
  using EventPointWidget::EventPointWidget;

  void refreshView() override;

 protected:
  void onTap() override;
  bool bobs() const override { return false; }

 private:
  const FlowerpotEventPoint& getPot() const;

  Inject<BagSystem> _bagSystem{this};
};
