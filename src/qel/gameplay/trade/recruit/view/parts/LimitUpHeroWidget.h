#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// Up to three heroes who stand staggered, the first in front, each with his name. They come one after the other.
class LimitUpHeroWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  // A list of hero ids, for the node's places "hero_1" to "hero_3".
  void setupView(const Value& portraits) override;
};
