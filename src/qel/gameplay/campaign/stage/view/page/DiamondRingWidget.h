#pragma once

#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

class BaseStageMap;
class StageBoxes;

// A map's hidden trail of diamonds. The first diamond appears when the player touches the right spot, and each further
// one when the one before it is taken.
class DiamondRingWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void showDiamondAnim(const BaseStageMap& map);
  // Shows one diamond. Indexes count from 1.
  void showDiamondIcon(size_t index);

 private:
  void addDiamond(Vec2 place);
  void take(size_t index);
  void showTaken(size_t index, const Value& rewards);

  Inject<StageBoxes> _boxes{this};
  std::string _mapId;
  std::vector<Ref<Node>> _diamonds;
};
