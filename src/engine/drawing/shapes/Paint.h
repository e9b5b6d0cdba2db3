#pragma once

#include <array>
#include <span>

#include "engine/Geometry.h"

// What a shape is filled with: one colour, or colours that run into each other.
class Paint {
 public:
  struct Stop {
    float offset;
    Color color;
  };
  enum class Run { kStraight, kRound };

  explicit Paint(Color color);
  // A gradient. `toRun` transforms pixels into a space where the offset of a straight gradient is x, and that of a
  // round one is the distance from (0, 0).
  Paint(Run run, const Affine& toRun, std::span<const Stop> stops, float opacity);

  // Paints one pixel. `cover` says how much of it the shape covers, from 0 to 255.
  void putOn(uint32_t* row, int x, int y, uint32_t cover) const;
  // Paints the pixels from `x` up to, but not including, `end`, all with the same cover.
  void putOn(uint32_t* row, int x, int end, int y, uint32_t cover) const;

 private:
  static constexpr int kShades = 256;
  uint32_t getColor(int x, int y) const;
  void shade(uint32_t* to, int x, int y, int count) const;

  bool _isPlain = false, _isRound = false;
  Affine _toShade;
  // The colours along the gradient, multiplied by their alpha. A paint of one colour has only the first.
  std::array<uint32_t, kShades> _shades;
};
