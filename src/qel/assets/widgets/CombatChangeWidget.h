#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class Text;

// The team's combat power rolls to its new value and floats off.
class CombatChangeWidget : public BaseWidget {
 public:
  explicit CombatChangeWidget(Node* node, const Options& = {});
  static Ref<Node> createWidgetNode();
  void runAnim(int64_t curCombat, int64_t targetCombat);

 private:
  void lift(float height);

  Text *_number, *_change;
  float _lift = 0;  // above its own place
};
