#pragma once

#include "engine/Geometry.h"
#include "engine/nodes/Node.h"
#include "engine/widgets/Layouts.h"
#include "qel/gameplay/contests/wof/model/WOFFighter.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"

// A hero on the camp's ground, with their hit points and the countdown of a cure or injury.
class WOFTeamFighterWidget : public WOFWidget {
 public:
  struct Options {
    Ref<Hero> hero;
    Node::TouchHandler onTouchEvent;
  };
  WOFTeamFighterWidget(Node* node, Options options);
  static Ref<Node> createWidgetNode() { return Layouts::load("asset/ui/WOFTeamFighter.csb"); }

  // Returns null for a hero who has never been in a team.
  const WOFFighter* getFighter() const {
    return getGame().getWOFPlayer().getFighterBook().getFighterById(_hero->getId());
  }
  void refreshInfoView();
  void refreshFighterState();
  void refreshInfoAndTaskView();
  // Heroes who stand lower on the field are further in front.
  void setPosition(Vec2 position);
  bool checkCollision(Vec2 worldPoint) { return child("touch_layer")->hitTest(worldPoint); }

 protected:
  void userInject() override { refreshInfoAndTaskView(); }

 private:
  Ref<Hero> _hero;
};
