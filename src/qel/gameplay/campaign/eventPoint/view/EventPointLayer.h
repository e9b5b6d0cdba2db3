#pragma once

#include <vector>

#include "qel/gameplay/campaign/eventPoint/view/EventPointWidget.h"

// The event points of a screen, on a node whose lower left is that of its 1136 x 640:
//
//   bindWidget<EventPointLayer>("eggs", {.ids = EventPointLayer::getEggsOf("SpStageViewEggs")});
class EventPointLayer : public BaseWidget {
 public:
  struct Options {
    Value ids;
  };
  EventPointLayer(Node* node, const Options& options) : BaseWidget(node), _ids(options.ids) {}
  // Those of a record of "SystemEggs"; nothing without one.
  static Value getEggsOf(std::string_view screenId);

  void refreshStars(std::string_view viewName);
  void hideStars();

 protected:
  void userInject() override;

 private:
  Inject<EventPointsSystem> _eventPoints{this};
  Value _ids;
  std::vector<EventPointWidget*> _widgets;
};
