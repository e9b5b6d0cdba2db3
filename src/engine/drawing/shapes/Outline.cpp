/*
 * Turns lines, curves, arcs, ellipses and boxes into runs of points in pixels. `Pen` keeps its
 * place in the shape's own units and maps what it draws through `_toPixels`, so the number of
 * pieces suits the size on the screen. `Outline` stores the points of its contours in one list,
 * and a contour is a range of indices into it. A move only remembers a place. The first piece
 * drawn after it begins the contour, which has to exist before `add` or `close` is called.
 */
#include "engine/drawing/shapes/Outline.h"

#include <cmath>
#include <numbers>
#include <utility>

namespace {

constexpr float kPi = std::numbers::pi_v<float>;
// How far, in pixels, a straight piece may lie from its curve.
constexpr float kFlatness = 0.06f;
// A float, so that a huge count is cut down before it becomes an int, which couldn't hold it.
constexpr float kMostPieces = 256;

float lengthOf(Vec2 way) { return std::sqrt(way.x * way.x + way.y * way.y); }
bool isSamePoint(Vec2 a, Vec2 b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y) < 0.01f; }
// Returns 1 if `count` isn't a number.
int toPieceCount(float count) { return count > 1 ? int(std::min(count + 1, kMostPieces)) : 1; }

}  // namespace

// A piece that spans the angle w strays from its arc by about radius * w * w / 8, and solving this
// for kFlatness gives the root. A full circle of radius 12 has sqrt(12 / 0.48) = 5, times 6.28 is
// 31.4, so 32 pieces. The lower limit of 1.5 gives even a tiny circle 10.
int countArcPieces(float radius, float angle) {
  return toPieceCount(std::abs(angle) * std::max(std::sqrt(radius / (8 * kFlatness)), 1.5f));
}

void Outline::clear() {
  _points.clear();
  _contours.clear();
}

void Outline::begin(Vec2 point) {
  _contours.push_back({_points.size(), _points.size() + 1, false});
  _points.push_back(point);
}

// Needs a contour that has begun, since it reads the last point. Only the newest contour can grow,
// as its points lie at the end of the list.
void Outline::add(Vec2 point) {
  if (isSamePoint(point, _points.back())) return;
  _points.push_back(point);
  ++_contours.back().end;
}

void Outline::close() {
  Contour& contour = _contours.back();
  contour.isClosed = true;
  // The edge back to the first point is implied, so a last point that repeats it is dropped. A
  // lone point stays, or the contour would be empty.
  if (contour.end - contour.first < 2 || !isSamePoint(_points.back(), _points[contour.first])) return;
  _points.pop_back();
  --contour.end;
}

std::span<const Vec2> Outline::getPoints(const Contour& contour) const {
  return {_points.data() + contour.first, _points.data() + contour.end};
}

Rect Outline::getBox(const Affine& transform) const {
  if (_points.empty()) return {};
  Vec2 low = transform.apply(_points[0]), high = low;
  // Comparisons with NaN are false, so `low` and `high` would pass over a NaN. The sum keeps it,
  // and infinity too.
  float sum = 0;
  for (Vec2 point : _points) {
    point = transform.apply(point);
    low = {std::min(low.x, point.x), std::min(low.y, point.y)};
    high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    sum += point.x + point.y;
  }
  return std::isfinite(sum) ? Rect{low.x, low.y, high.x - low.x, high.y - low.y} : Rect();
}

void Pen::beginIfClosed() {
  if (!std::exchange(_isDown, true)) _outline.begin(_toPixels.apply(_place));
}

// Adds no point, so several moves in a row leave nothing behind.
void Pen::moveTo(Vec2 to) {
  _start = _place = to;
  _isDown = false;
}

void Pen::lineTo(Vec2 to) {
  beginIfClosed();
  _outline.add(_toPixels.apply(_place = to));
}

void Pen::curveTo(Vec2 control, Vec2 to) {
  // The same curve with two controls, each two thirds of the way from an end to the single one.
  // With ends at 0 and 6 and the control at 3, they are at 2 and 4.
  curveTo(_place + (control - _place) * (2.f / 3), to + (control - to) * (2.f / 3), to);
}

void Pen::curveTo(Vec2 firstControl, Vec2 secondControl, Vec2 to) {
  beginIfClosed();
  const Vec2 a = _toPixels.apply(_place), b = _toPixels.apply(firstControl), c = _toPixels.apply(secondControl),
             d = _toPixels.apply(to);
  // The curve strays from n equal pieces by at most 0.75 * bend / (n * n) pixels. A bend of 10
  // gives sqrt(7.5 / 0.06) = 11.2, so 12 pieces.
  const float bend = std::max(lengthOf(a - b * 2 + c), lengthOf(b - c * 2 + d));
  const int pieces = toPieceCount(std::sqrt(bend * 0.75f / kFlatness));
  for (int i = 1; i < pieces; ++i) {
    const float t = float(i) / pieces, s = 1 - t;
    _outline.add(a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t));
  }
  lineTo(to);
}

// The pen must already be at the arc's start, as `beginIfClosed` may put that place down as the
// first point. `_place` isn't changed, so the caller adds the end or closes the contour.
void Pen::turn(const Affine& toEllipse, float fromAngle, float byAngle) {
  beginIfClosed();
  const Affine toPixels = _toPixels * toEllipse;
  const int pieces =
      countArcPieces(std::max(lengthOf({toPixels.a, toPixels.b}), lengthOf({toPixels.c, toPixels.d})), byAngle);
  const float cos = std::cos(byAngle / pieces), sin = std::sin(byAngle / pieces);
  Vec2 point{std::cos(fromAngle), std::sin(fromAngle)};
  for (int i = 1; i < pieces; ++i) {
    // Turns the last point by one step, so sine and cosine are needed only once for the whole arc.
    point = {point.x * cos - point.y * sin, point.x * sin + point.y * cos};
    _outline.add(toPixels.apply(point));
  }
}

// Calculates in a space where the ellipse is the unit circle. Radii that are too short to reach the end grow.
void Pen::arcTo(Vec2 radii, float degrees, bool isLarge, bool isClockwise, Vec2 to) {
  const float cos = std::cos(degrees * kPi / 180), sin = std::sin(degrees * kPi / 180);
  radii = {std::abs(radii.x), std::abs(radii.y)};
  const Vec2 middle = (_place + to) * 0.5f;
  const Affine toEllipse{cos * radii.x, sin * radii.x, -sin * radii.y, cos * radii.y, middle.x, middle.y};
  // A flat ellipse has no inverse, and equal ends would make `reach` zero, by which is divided
  // below.
  if (toEllipse.isFlat() || to == _place) return lineTo(to);
  // On the unit circle, measured from the middle of the two ends, the arc starts at -half and ends
  // at +half.
  const Vec2 half = Affine{toEllipse.a, toEllipse.b, toEllipse.c, toEllipse.d}.inverse().apply(middle - _place);
  const float reach = lengthOf(half), radius = std::max(reach, 1.f);
  // How far the center lies from that middle, as a multiple of `half`. A reach of 0.6 gives 0.8 /
  // 0.6, so the center is 0.8 away. If the radius had to grow, this is 0 and the center is the
  // middle.
  const float aside = std::sqrt(radius * radius - reach * reach) / reach * (isLarge == isClockwise ? -1 : 1);
  const Vec2 center{-half.y * aside, half.x * aside};
  const float small = 2 * std::asin(reach / radius), angle = isLarge ? 2 * kPi - small : small;
  turn(toEllipse * Affine{radius, 0, 0, radius, center.x, center.y}, std::atan2(-half.y - center.y, -half.x - center.x),
       isClockwise ? angle : -angle);
  lineTo(to);
}

// The pen returns to the start, so a line that follows without a move begins a new contour there.
void Pen::close() {
  if (_isDown) _outline.close();
  moveTo(_start);
}

void Pen::drawEllipse(Vec2 center, Vec2 radii) {
  if (radii.x <= 0 || radii.y <= 0) return;
  moveTo({center.x + radii.x, center.y});
  turn({radii.x, 0, 0, radii.y, center.x, center.y}, 0, 2 * kPi);
  close();
}

void Pen::drawBox(const Rect& box, Vec2 cornerRadii) {
  if (box.width <= 0 || box.height <= 0) return;
  // Half a side is the limit, so that two corners never overlap. In a box 10 wide, a radius of 8
  // becomes 5.
  const Vec2 radii{std::min(cornerRadii.x, box.width / 2), std::min(cornerRadii.y, box.height / 2)};
  const bool isRound = radii.x > 0 && radii.y > 0;
  const Rect inner =
      isRound ? Rect{box.x + radii.x, box.y + radii.y, box.width - 2 * radii.x, box.height - 2 * radii.y} : box;
  const Vec2 centers[] = {
      {inner.right(), inner.y}, {inner.right(), inner.top()}, {inner.x, inner.top()}, {inner.x, inner.y}};
  const Vec2 outwards[] = {{0, -radii.y}, {radii.x, 0}, {0, radii.y}, {-radii.x, 0}};
  moveTo({inner.x, box.y});
  for (int corner = 0; corner < 4; ++corner) {
    const Vec2 center = centers[corner];
    lineTo(isRound ? center + outwards[corner] : center);
    if (!isRound) continue;
    turn({radii.x, 0, 0, radii.y, center.x, center.y}, (corner - 1) * kPi / 2, kPi / 2);
    // After the last corner this is the starting point again, which `close` then drops.
    lineTo(center + outwards[(corner + 1) % 4]);
  }
  close();
}
