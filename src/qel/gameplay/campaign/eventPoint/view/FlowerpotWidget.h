#pragma once

#include "qel/gameplay/campaign/eventPoint/view/EventPointWidget.h"

class BagSystem;
class FlowerpotEventPoint;

// A flowerpot: bare, with a sprout and the time that it still takes, or in bloom.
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
