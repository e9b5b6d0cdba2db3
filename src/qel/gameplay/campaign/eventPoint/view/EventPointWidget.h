#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/campaign/eventPoint/model/BaseEventPoint.h"

class EventPointsSystem;
namespace story {
class StoryDirector;
}

// An event point on its screen: its `Resource`, a picture or a model's head, bobbing at its `Coordinate`.
class EventPointWidget : public BaseWidget {
 public:
  EventPointWidget(Node* node, const BaseEventPoint& point) : BaseWidget(node), _point(point) {}
  static Ref<Node> createWidgetNode();

  const BaseEventPoint& getPointData() const { return _point; }
  void refreshView() override;
  // A star falls onto the screen that shows it, and leaves with its page. Other kinds take no notice.
  void refreshStar(std::string_view viewName);
  void hideStar();

 protected:
  void userInject() override;
  virtual void onTap();
  virtual bool bobs() const { return true; }
  void trigger();

 private:
  bool isOpen() const { return _point.getStatus() == BaseEventPoint::kOpen; }
  void showResource();
  void tellStory();

  Inject<EventPointsSystem> _eventPoints{this};
  Inject<story::StoryDirector> _storyDirector{this};
  const BaseEventPoint& _point;
  bool _isStarHidden = false;
};
