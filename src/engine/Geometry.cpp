#include "engine/Geometry.h"

#include <cmath>

Rect Affine::applyToBox(const Rect& box) const {
  Vec2 corner = apply({box.x, box.y});
  Vec2 along = {a * box.width, b * box.width}, up = {c * box.height, d * box.height};
  return {corner.x + std::min(0.f, along.x) + std::min(0.f, up.x),
          corner.y + std::min(0.f, along.y) + std::min(0.f, up.y), std::abs(along.x) + std::abs(up.x),
          std::abs(along.y) + std::abs(up.y)};
}
