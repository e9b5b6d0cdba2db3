#pragma once

#include "qel/gameplay/campaign/stage/view/page/StageMapRouteWidget.h"

class EventPointLayer;
class StageBattles;

// A map as a page of the stage screen: its picture, its route, and what else lies about on it.
class StageMapPage : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // Returns the pictures that take long to load: that of the map, and the heads of its enemies.
  static std::vector<std::string> listPictures(const BaseStageMap& map);

  void decoratePage(BaseStageMap& map, bool showsPass);
  // Returns null if the map has no route layout.
  StageMapRouteWidget* getRoute() const { return _route; }
  // Moves the picture and the route up by `offset`.
  void tilt(float offset);
  // Adds a bouncing hand to the first point, for players who have never won on this stage.
  void pointAtFirstPoint();
  void showStarEventPoints();
  void hideStarEventPoints();

 private:
  void addRoute(BaseStageMap& map, bool showsPass);
  void addDiamonds(const BaseStageMap& map);
  void addStageEventPoints(const BaseStageMap& map);
  void addRemarks(const BaseStageMap& map);

  Inject<StageBattles> _battles{this};
  StageMapRouteWidget* _route = nullptr;
  EventPointLayer* _eventPoints = nullptr;
};
