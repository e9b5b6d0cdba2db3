#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/campaign/eventPoint/model/BaseEventPoint.h"

class EventPointsSystem;
namespace story {
class StoryDirector;
}

// An event point on its screen: a picture, or the head of a hero in a medal. It bobs up and down if `bobs` returns
// true.
class EventPointWidget : public BaseWidget {
 public:
  EventPointWidget(Node* node, const BaseEventPoint& point) : BaseWidget(node), _point(point) {}
  static Ref<Node> createWidgetNode();

  const BaseEventPoint& getPointData() const { return _point; }
  void refreshView() override;
  // For a point of the type "star": lets the star fall from the sky. Call it when the star's page comes into sight, and
  // `hideStar` when the page leaves. Both do nothing for points of other types.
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
