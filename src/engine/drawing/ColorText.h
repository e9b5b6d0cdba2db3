/*
 * Turns a colour into hex text, with channels rounded and clamped so that each one fits in two
 * digits.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <string>

#include "engine/Geometry.h"

// Returns the colour as "#rrggbb", without its alpha.
inline std::string writeColor(Color color) {
  auto byte = [](float channel) { return static_cast<unsigned>(std::lround(std::clamp(channel, 0.f, 255.f))); };
  // Seven characters and the closing zero.
  char text[8];
  std::snprintf(text, sizeof text, "#%02x%02x%02x", byte(color.r), byte(color.g), byte(color.b));
  return text;
}
