#pragma once

#include <string>

#include "vosk/ViewPart.h"

// A row of a list of things to do or to exchange, on a copy of "asset/ui/common/goal_row" of any width: what it is,
// how far the player got or what it costs, what it brings, and a button. `GoalListWidget` is a whole list of them.
struct GoalRow {
  std::string title, text;
  // At the left.
  std::string picture;
  // Progress; no bar without a target.
  int64_t current = 0, target = 0;
  // Of an exchange, in place of the bar.
  Value costs;
  Value rewards;
  std::string button;   // no button when empty
  bool isMain = false;  // yellow: there is something to take
  bool isDone = false;
  Callback<void()> onClick;
  // Below the button, or in its place: "2 left", "From level 20".
  std::string note;
  // Not now. It still takes the tap, to say why.
  bool isGray = false;
};
void fillGoalRow(ViewPart& screen, Node* row, const GoalRow& goal);

// Gives a task the button that its state calls for: "Claim" when it is reached, else "Go", if there is a way.
GoalRow withTaskButton(GoalRow task, Callback<void()> claim, Callback<void()> go = {});
// Gives an exchange its button and says how often it is left; below 0 there is no limit.
GoalRow withExchangeButton(GoalRow offer, int64_t timesLeft, Callback<void()> exchange);
