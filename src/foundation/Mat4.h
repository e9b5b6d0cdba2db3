/*
 * Multiplies column vectors and points by a matrix, with points going through `transformVector`.
 */
#pragma once

#include <array>
#include <cstddef>

// Transforms with 4x4 matrices of 16 numbers, column after column.
namespace mat4 {

using Matrix = std::array<double, 16>;
using Vector = std::array<double, 4>;

struct Point {
  double x = 0, y = 0, z = 0, w = 1;
};

constexpr Vector transformVector(const Matrix& m, const Vector& v) {
  Vector result{};
  // Entry (row, column) is `m[4 * column + row]`, so `m[12]` to `m[14]` are added in proportion to
  // `v[3]`.
  for (size_t row = 0; row < 4; ++row)
    for (size_t column = 0; column < 4; ++column) result[row] += m[4 * column + row] * v[column];
  return result;
}

constexpr Point transformPoint(const Matrix& m, const Point& p) {
  Vector v = transformVector(m, {p.x, p.y, p.z, p.w});
  // The result isn't divided by w.
  return {v[0], v[1], v[2], v[3]};
}

}  // namespace mat4
