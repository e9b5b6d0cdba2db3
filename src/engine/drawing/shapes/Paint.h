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
  // `toRun` leads from pixels to where the offset is x, or for a round one the distance from (0, 0).
  Paint(Run run, const Affine& toRun, std::span<const Stop> stops, float opacity);

  // Over one pixel, of which the shape covers 0 to 255.
  void putOn(uint32_t* row, int x, int y, uint32_t cover) const;
  // Over those from `x` up to `end`, all covered alike.
  void putOn(uint32_t* row, int x, int end, int y, uint32_t cover) const;

 private:
  static constexpr int kShades = 256;
  uint32_t getColor(int x, int y) const;
  void shade(uint32_t* to, int x, int y, int count) const;

  bool _isPlain = false, _isRound = false;
  Affine _toShade;
  // Premultiplied; a plain paint has only the first.
  std::array<uint32_t, kShades> _shades;
};
