#pragma once

#include <vector>

#include "qel/gameplay/campaign/eventPoint/view/EventPointWidget.h"

// Shows the event points of a screen on a node. The node's lower left corner must be that of the screen's 1136 x 640
// area:
//
//   bindWidget<EventPointLayer>("eggs", {.ids = EventPointLayer::getEggsOf("SpStageViewEggs")});
class EventPointLayer : public BaseWidget {
 public:
  struct Options {
    Value ids;
  };
  EventPointLayer(Node* node, const Options& options) : BaseWidget(node), _ids(options.ids) {}
  // Returns the ids that "SystemEggs" has for a screen, or `Value()` if it has no such record.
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
