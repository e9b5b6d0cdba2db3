#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class AdventureStagePoint;

// The points of the adventure's current map in a row: those passed, the player's own, and those ahead.
class AdventurePointStrip : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void show(const AdventureStagePoint& current);

 private:
  void addPoint(const AdventureStagePoint& point, bool isCurrent, float x);
};
