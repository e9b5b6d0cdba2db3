#pragma once

#include <algorithm>
#include <cstdint>

// A place or a distance. On the stage it counts in points from the lower left: x to the right, y upwards.
struct Vec2 {
  float x = 0, y = 0;

  friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend constexpr Vec2 operator*(Vec2 a, float f) { return {a.x * f, a.y * f}; }
  friend constexpr bool operator==(Vec2, Vec2) = default;
};

struct Size {
  float width = 0, height = 0;
  friend constexpr bool operator==(Size, Size) = default;
};

struct Insets {
  float left = 0, right = 0, top = 0, bottom = 0;
};

struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  constexpr float right() const { return x + width; }
  constexpr float top() const { return y + height; }
  constexpr Vec2 middle() const { return {x + width / 2, y + height / 2}; }
  constexpr bool contains(Vec2 p) const { return p.x >= x && p.x < right() && p.y >= y && p.y < top(); }
  constexpr bool intersects(const Rect& r) const {
    return x < r.right() && r.x < right() && y < r.top() && r.y < top();
  }
  constexpr Rect intersection(const Rect& r) const {
    float left = std::max(x, r.x), low = std::max(y, r.y);
    return {left, low, std::max(0.f, std::min(right(), r.right()) - left),
            std::max(0.f, std::min(top(), r.top()) - low)};
  }
  friend constexpr bool operator==(const Rect&, const Rect&) = default;
};

// Channels from 0 to 255; fractions are allowed and rounded when drawn. Where a colour holds factors, they go from 0 to
// 1 instead.
struct Color {
  float r = 255, g = 255, b = 255, a = 255;

  static constexpr Color hex(uint32_t rgb, float alpha = 255) {
    return {float(rgb >> 16 & 255), float(rgb >> 8 & 255), float(rgb & 255), alpha};
  }
  friend constexpr bool operator==(const Color&, const Color&) = default;
};

// A transform of points: x' = a·x + c·y + tx, y' = b·x + d·y + ty
struct Affine {
  float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

  constexpr Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
  // Returns the transform that applies `inner` first and then this one.
  constexpr Affine operator*(const Affine& inner) const {
    return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
            b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
  }
  // Returns a transform of nothing but zeros if this one is flat.
  constexpr Affine inverse() const {
    float det = a * d - b * c;
    if (det == 0) return {0, 0, 0, 0, 0, 0};
    return {d / det, -b / det, -c / det, a / det, (c * ty - d * tx) / det, (b * tx - a * ty) / det};
  }
  // Returns the smallest upright box around the transformed one.
  Rect applyToBox(const Rect& box) const;
  constexpr bool isUpright() const { return b == 0 && c == 0; }
  // True if the transform squeezes everything to a line or a point.
  constexpr bool isFlat() const { return a * d == b * c; }
  friend constexpr bool operator==(const Affine&, const Affine&) = default;
};
