#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// Shows the battle's name once, in a clip that sweeps over the field. `banner` is {`animName`: the clip, `nameStr`,
// `factorStr`: optional, such as the stage's number}.
class BattleNameWidget : public BaseWidget {
 public:
  BattleNameWidget(Node* node, const Value& banner, int fromFrame);
};
