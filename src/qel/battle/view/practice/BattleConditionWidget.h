#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// What there is to reach in this battle: a list of {`text`, `done`}.
class BattleConditionWidget : public BaseWidget {
 public:
  BattleConditionWidget(Node* node, const Value& conditions);
  static Ref<Node> createWidgetNode();
};
