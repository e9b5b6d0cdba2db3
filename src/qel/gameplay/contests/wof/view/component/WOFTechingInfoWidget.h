#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "foundation/Callback.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTaskBook.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"

// The research that is under way, each with a button to end it at once. Hidden while there is none.
class WOFTechingInfoWidget : public WOFWidget {
 public:
  struct Options {
    Callback<void(std::string techId)> onTouchUpSpeed;
  };
  WOFTechingInfoWidget(Node* node, Options options) : WOFWidget(node), _options(std::move(options)) {}
  void refreshView() override;

 private:
  Options _options;
  WOFScheduleTaskBook::Tasks _shown;
};
