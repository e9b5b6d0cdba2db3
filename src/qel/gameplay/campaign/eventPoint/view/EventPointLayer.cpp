#include "qel/gameplay/campaign/eventPoint/view/EventPointLayer.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/campaign/eventPoint/controller/EventPointsSystem.h"

Value EventPointLayer::getEggsOf(std::string_view screenId) {
  return ConfigReader::getRecordById("SystemEggs", screenId)["EventPoint"];
}

void EventPointLayer::userInject() {
  BaseWidget::userInject();
  for (const Ref<EventPointWidget>& widget : _eventPoints->createEventPointToView(_ids, getView()))
    _widgets.push_back(autoManageObject(widget));
}

void EventPointLayer::refreshStars(std::string_view viewName) {
  for (EventPointWidget* widget : _widgets) widget->refreshStar(viewName);
}

void EventPointLayer::hideStars() {
  for (EventPointWidget* widget : _widgets) widget->hideStar();
}
