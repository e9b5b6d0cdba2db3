#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// What a layer gives now and at its next step, and the stars that this takes.
class GarageKitLayerAttrShowTipWidget : public BaseWidget {
 public:
  static Ref<Node> createWidgetNode();
  using BaseWidget::BaseWidget;

  // The first two are attribute type to value.
  void refreshAttrPanel(const Value& current, const Value& next, bool isMaxStar, int stars, int nextStars,
                        bool isCollectAll);
};
