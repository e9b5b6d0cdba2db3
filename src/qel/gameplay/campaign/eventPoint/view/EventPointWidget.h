#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/campaign/eventPoint/model/BaseEventPoint.h"

class EventPointsSystem;
namespace story {
class StoryDirector;
}

// An event point on its screen: the picture or the model's head in its `Resource`, bobbing at its `Coordinate`.
class EventPointWidget : public BaseWidget {
 public:
  EventPointWidget(Node* node, const BaseEventPoint& point) : BaseWidget(node), _point(point) {}
  static Ref<Node> createWidgetNode();

  const BaseEventPoint& getPointData() const { return _point; }
  void refreshView() override;
  // A star falls from the sky when its page comes into sight, and hides when the page leaves. Points of other kinds
  // ignore both calls.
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
