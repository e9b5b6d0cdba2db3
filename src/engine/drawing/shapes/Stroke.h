#pragma once

#include "engine/drawing/shapes/Outline.h"

// How a line is drawn along an outline. Lengths are in pixels.
struct Stroke {
  enum class Cap { kButt, kRound, kSquare };
  enum class Join { kMiter, kRound, kBevel };

  float width = 1;
  Cap cap = Cap::kButt;
  Join join = Join::kMiter;
  // The lengths that are drawn and left out in turn. Empty for an unbroken line.
  std::vector<float> dashes;
};

// Adds the line along `middle` to `edge` as a shape to be filled.
void addStroke(Outline& edge, const Outline& middle, const Stroke& stroke);
