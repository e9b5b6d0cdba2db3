#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class PrizePool;

// The prizes of a pool, each with the number that is left. There is a layout for each pattern of a `PrizePool`.
class LimitRecruitPrizeWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode(int pattern);
  void setupData(const PrizePool& pool);
};
