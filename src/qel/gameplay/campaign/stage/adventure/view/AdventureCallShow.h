#pragma once

#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

// Friends come running and burst the boxes on the road, one by one.
class AdventureCallShow : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  struct Script {
    // Records of "StageAdventureBox", and for each the list of what springs out.
    Value boxIds, contents;
    Callback<void()> onMidway, onEnd;
  };
  void play(const Script& script);

 private:
  void addFriends(float seconds);
  void addBox(const Value& boxId, const Value& contents, float x, float burstsAfter);
};
