#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// The battle's name sweeps over the field once: {`animName` the clip, `nameStr`, and perhaps `factorStr`, such as
// the stage's number}.
class BattleNameWidget : public BaseWidget {
 public:
  BattleNameWidget(Node* node, const Value& banner, int fromFrame);
};
