#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class Text;

// Shows how the combat power of a hero or a team changes: the number rolls to its new value and floats off.
class CombatChangeWidget : public BaseWidget {
 public:
  explicit CombatChangeWidget(Node* node, const Options& = {});
  static Ref<Node> createWidgetNode();
  void runAnim(int64_t curCombat, int64_t targetCombat);

 private:
  void lift(float height);

  Text *_number, *_change;
  float _lift = 0;  // how far the view is above its own place
};
