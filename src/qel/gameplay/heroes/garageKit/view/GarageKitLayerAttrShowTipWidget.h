#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// A tip about a layer: what it gives now and after its next step, and how many stars that step needs.
class GarageKitLayerAttrShowTipWidget : public BaseWidget {
 public:
  static Ref<Node> createWidgetNode();
  using BaseWidget::BaseWidget;

  // `current` and `next` map attribute types to values. If `isCollectAll` is false, the tip says that all figures must
  // be active first.
  void refreshAttrPanel(const Value& current, const Value& next, bool isMaxStar, int stars, int nextStars,
                        bool isCollectAll);
};
