#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// Shows up to three heroes with their names, the first one in front. They fade in one after the other.
class LimitUpHeroWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  // Takes a list of hero ids. The heroes are put on the node's places "hero_1" to "hero_3".
  void setupView(const Value& portraits) override;
};
