#pragma once

#include "engine/drawing/shapes/Outline.h"

// How a line is drawn along an outline; lengths in pixels.
struct Stroke {
  enum class Cap { kButt, kRound, kSquare };
  enum class Join { kMiter, kRound, kBevel };

  float width = 1;
  Cap cap = Cap::kButt;
  Join join = Join::kMiter;
  // Drawn and left out in turn; none for a whole line.
  std::vector<float> dashes;
};

// Adds the edge of that line to `edge`: filled, it shows the line.
void addStroke(Outline& edge, const Outline& middle, const Stroke& stroke);
