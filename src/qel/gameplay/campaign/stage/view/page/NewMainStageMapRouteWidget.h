#pragma once

#include "engine/nodes/Actions.h"
#include "qel/gameplay/campaign/stage/view/page/StageMapRouteWidget.h"

// The route of a main map. When the map is passed, its points hop one after the other.
class NewMainStageMapRouteWidget : public StageMapRouteWidget {
 public:
  using StageMapRouteWidget::StageMapRouteWidget;

  void showPointAllPaseAnim(Callback<void()> done) override {
    float seconds = 0.7f;
    for (StagePointWidget* point : _points) point->hop(seconds += 0.1f);
    _afterHops = std::move(done);
    getView()->runAction(act::sequence({act::delay(seconds + 0.3f), act::call(whileAlive([this] { endHops(); }))}));
  }

 protected:
  void onDispose() override {
    endHops();
    StageMapRouteWidget::onDispose();
  }

 private:
  void endHops() { std::exchange(_afterHops, {})(); }

  Callback<void()> _afterHops;
};
