#pragma once

#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

// Shows the called friends: they run along the road and burst the boxes, one by one.
class AdventureCallShow : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  struct Script {
    // The ids of "StageAdventureBox", and for each of these boxes the list of its rewards.
    Value boxIds, contents;
    Callback<void()> onMidway, onEnd;
  };
  void play(const Script& script);

 private:
  void addFriends(float seconds);
  void addBox(const Value& boxId, const Value& contents, float x, float burstsAfter);
};
