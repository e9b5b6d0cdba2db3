#pragma once

#include <map>
#include <vector>

#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"
#include "qel/gameplay/campaign/stage/view/elements/StageBoxRunWidget.h"
#include "qel/gameplay/campaign/stage/view/page/StagePointWidget.h"

class StageBattles;
class StageBoxes;
class StageRoad;

// A map's points with their elements, and the road between them, on its route layout. Points count from 1.
class StageMapRouteWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // Before `setupView`: the point that was just won shows its stars, and the road grows.
  void setShowPass(bool showsPass) { _showsPass = showsPass; }
  virtual void setupView(BaseStageMap& map);
  virtual void updateView();

  Vec2 getStagePointPos(int pointIndex) const;
  StagePointWidget* getPointWidget(int pointIndex) const;
  // Where that point's run box stands, or would.
  Vec2 getRunBoxPos(int pointIndex) const;
  // Null where none waits.
  StageBoxRunWidget* getPointRunBox(int pointIndex) const;
  void addPointRunBox(int pointIndex);

  // The map's own part of the celebration when it is passed. It calls back at the latest when it goes.
  virtual void showPointAllPaseAnim(Callback<void()> done) { done(); }

 protected:
  using BaseWidget::setupView;

  BaseStageMap* _map = nullptr;
  std::vector<StagePointWidget*> _points;

 private:
  // It opens when the point before it is passed.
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
