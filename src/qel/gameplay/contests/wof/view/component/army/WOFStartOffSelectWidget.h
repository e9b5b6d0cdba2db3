#pragma once

#include "engine/nodes/Node.h"
#include "foundation/Callback.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/gameplay/contests/wof/view/component/army/WOFStartOffPointSelectWidget.h"

// The teams at the building from which a march is to start.
class WOFStartOffSelectWidget : public WOFWidget {
 public:
  struct Options {
    Callback<void(WOFStartOffPlan, int teamIndex)> onTouchStartOffArmy;
    Callback<void()> onCancel;
  };
  WOFStartOffSelectWidget(Node* node, Options options) : WOFWidget(node), _options(std::move(options)) {}

  bool isVisible() const { return getView()->isVisible(); }
  void show(const WOFStartOffPlan& plan);
  void updateView();

 protected:
  void userInject() override;

 private:
  Options _options;
  WOFStartOffPlan _plan;
};
