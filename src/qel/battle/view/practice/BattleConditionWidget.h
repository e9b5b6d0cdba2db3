#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// Lists what the player can reach in a battle. `conditions` is a list of {`text`, `done`}.
class BattleConditionWidget : public BaseWidget {
 public:
  BattleConditionWidget(Node* node, const Value& conditions);
  static Ref<Node> createWidgetNode();
};
