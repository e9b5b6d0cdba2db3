#pragma once

#include "qel/gameplay/campaign/stage/view/page/StageMapRouteWidget.h"

class EventPointLayer;
class StageBattles;

// A map as a page of the stage screen: its picture, its route, and what else lies about on it.
class StageMapPage : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // Those that take long to make: its own, and its enemies' heads.
  static std::vector<std::string> listPictures(const BaseStageMap& map);

  void decoratePage(BaseStageMap& map, bool showsPass);
  // Null for a map without a route layout.
  StageMapRouteWidget* getRoute() const { return _route; }
  // Moves picture and route up by so much.
  void tilt(float offset);
  // A bouncing hand on the first point, for whoever has never won here.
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
