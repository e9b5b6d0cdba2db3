#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "foundation/Callback.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTaskBook.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"

// The techs that are being researched, each with a button to finish it at once. Hidden if there are none.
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
