#pragma once

#include <map>
#include <vector>

#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"
#include "qel/gameplay/campaign/stage/view/elements/StageBoxRunWidget.h"
#include "qel/gameplay/campaign/stage/view/page/StagePointWidget.h"

class StageBattles;
class StageBoxes;
class StageRoad;

// The points of a map with their elements, and the road between them, on the map's route layout. Points count from 1.
class StageMapRouteWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // Call it before `setupView`. If `showsPass` is true, the stars of the point just won drop in, and after its first
  // win the road grows.
  void setShowPass(bool showsPass) { _showsPass = showsPass; }
  virtual void setupView(BaseStageMap& map);
  virtual void updateView();

  Vec2 getStagePointPos(int pointIndex) const;
  StagePointWidget* getPointWidget(int pointIndex) const;
  // Returns the place for a run box at the point, even if there is none now.
  Vec2 getRunBoxPos(int pointIndex) const;
  // Returns the run box that waits at the point, or null.
  StageBoxRunWidget* getPointRunBox(int pointIndex) const;
  void addPointRunBox(int pointIndex);

  // Plays the map's own part of the celebration when the map is passed. `done` is called at the end, or when the widget
  // goes.
  virtual void showPointAllPaseAnim(Callback<void()> done) { done(); }

 protected:
  using BaseWidget::setupView;

  BaseStageMap* _map = nullptr;
  std::vector<StagePointWidget*> _points;

 private:
  // A stretch of the road, which opens when the point `from` is passed.
  struct Stretch {
    StageRoad* road;
    const BaseStagePoint* from;
    StagePointWidget* to;
  };

  Vec2 findPlace(const BaseStagePoint& point) const;
  Vec2 getBoxPos(int pointIndex) const;
  void addPoint(BaseStagePoint& point);
  void addRoads();
  BaseStageElementWidget* createElement(ElementKind kind);
  template <class Widget>
  Widget* addElement();
  void placeElement(BaseStageElementWidget& element, const StagePointBox& box, Vec2 place);
  RouteStop getStopAfter(const BaseStagePoint& point) const;
  void playPass();

  Inject<StageBattles> _battles{this};
  Inject<StageBoxes> _boxes{this};
  std::vector<Stretch> _stretches;
  std::multimap<int, StageBoxRunWidget*> _runBoxes;
  bool _showsPass = false;
};
