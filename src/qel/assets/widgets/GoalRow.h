#pragma once

#include <string>

#include "vosk/ViewPart.h"

// A row of a list of things to do, on a copy of "asset/ui/common/goal_row": what it is, how far the player got,
// what it brings, and a button.
struct GoalRow {
  std::string title, text;
  // In place of rewards, at the left.
  std::string picture;
  // Progress; no bar without a target.
  int64_t current = 0, target = 0;
  Value rewards;
  std::string button;   // no button when empty
  bool isMain = false;  // yellow: there is something to take
  bool isDone = false;
  Callback<void()> onClick;
};
void fillGoalRow(ViewPart& screen, Node* row, const GoalRow& goal);
