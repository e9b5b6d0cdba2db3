#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class AdventureStagePoint;

// The points of the current map in a row: those behind the player, the one at which he stands, and those ahead.
class AdventurePointStrip : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void show(const AdventureStagePoint& current);

 private:
  void addPoint(const AdventureStagePoint& point, bool isCurrent, float x);
};
