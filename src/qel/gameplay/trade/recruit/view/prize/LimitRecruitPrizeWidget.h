#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class PrizePool;

// The prizes of one pool, each with what is left of it, on the places "prize_1" and on of its pattern's layout.
class LimitRecruitPrizeWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode(int pattern);
  void setupData(const PrizePool& pool);
};
