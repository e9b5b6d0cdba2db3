#include "engine/drawing/shapes/ShapeFiller.h"

#include <bit>
#include <cmath>
#include <utility>

namespace {

thread_local std::vector<float> tCoverChanges;
thread_local std::vector<uint64_t> tCoverMarks;

}  // namespace

ShapeFiller::ShapeFiller(Pixels& target, Vec2 squeeze)
    : _target(target), _squeeze(squeeze), _changes(tCoverChanges), _marks(tCoverMarks) {}

PixelBox ShapeFiller::findBox(const Outline& outline) const {
  // In a larger shape, a pixel would be lost in rounding.
  constexpr float kLargestSide = 1e7f;
  const Rect whole = outline.getBox({_squeeze.x, 0, 0, _squeeze.y});
  if (whole.width + whole.height > kLargestSide) return {};
  const Rect box = whole.intersection({0, 0, float(_target.width()), float(_target.height())});
  if (!(box.width > 0 && box.height > 0)) return {};
  return PixelBox{int(box.x), int(box.y), int(box.right()) + 1, int(box.top()) + 1}.intersection(
      {0, 0, _target.width(), _target.height()});
}

void ShapeFiller::fill(const Outline& outline, const PixelBox& box, const Paint& paint) {
  // A large shape is filled in bands of so many rows, since what `_changes` holds for them fits into the processor's
  // cache.
  const int rows = std::max(16, 32768 / box.width());
  for (int top = box.top; top < box.bottom; top += rows)
    fillBand(outline, {box.left, top, box.right, std::min(top + rows, box.bottom)}, paint);
}

void ShapeFiller::fillBand(const Outline& outline, const PixelBox& box, const Paint& paint) {
  _width = float(box.width());
  _height = float(box.height());
  // An edge at the right border also changes the pixel after it.
  _changesInRow = box.width() + 2;
  _marksInRow = _changesInRow / 64 + 1;
  _changes.resize(std::max(_changes.size(), _changesInRow * box.height()));
  _marks.resize(std::max(_marks.size(), _marksInRow * box.height()));
  const auto intoBox = [&](Vec2 point) {
    return Vec2{point.x * _squeeze.x - box.left, point.y * _squeeze.y - box.top};
  };
  for (const Outline::Contour& contour : outline.getContours()) {
    const std::span<const Vec2> points = outline.getPoints(contour);
    Vec2 from = intoBox(points.back());
    for (const Vec2 point : points) {
      const Vec2 to = intoBox(point);
      if (std::max(from.y, to.y) > 0 && std::min(from.y, to.y) < _height) addEdge(from, to);
      from = to;
    }
  }
  for (int y = 0; y < box.height(); ++y) paintRow(y, box, paint);
}

// Adds an edge. Parts of it that lie beside the box count as lying on the box's border.
void ShapeFiller::addEdge(Vec2 from, Vec2 to) {
  for (const float border : {0.f, _width}) {
    if (!(std::min(from.x, to.x) < border && border < std::max(from.x, to.x))) continue;
    const Vec2 crossing{border, from.y + (to.y - from.y) * ((border - from.x) / (to.x - from.x))};
    addEdge(from, crossing);
    return addEdge(crossing, to);
  }
  addEdgeInside({std::clamp(from.x, 0.f, _width), from.y}, {std::clamp(to.x, 0.f, _width), to.y});
}

void ShapeFiller::addEdgeInside(Vec2 from, Vec2 to) {
  const float sign = from.y < to.y ? 1 : -1;
  if (sign < 0) std::swap(from, to);
  float top = std::max(from.y, 0.f);
  const float bottom = std::min(to.y, _height);
  if (!(bottom - top > 1e-6f)) return;
  const float slope = (to.x - from.x) / (to.y - from.y);
  const auto findX = [&](float y) { return std::clamp(from.x + (y - from.y) * slope, 0.f, _width); };
  float x = findX(top);
  for (int y = int(top); top < bottom; ++y) {
    const float lower = std::min(float(y + 1), bottom), nextX = findX(lower);
    addToRow(y, std::min(x, nextX), std::max(x, nextX), (lower - top) * sign);
    x = nextX;
    top = lower;
  }
}

// Adds the part of an edge that lies in one row. In each pixel that it crosses, an edge covers what lies to its right.
// The rest of its height counts for the next pixel.
inline void ShapeFiller::addToRow(int y, float left, float right, float height) {
  float* changes = _changes.data() + y * _changesInRow;
  uint64_t* marks = _marks.data() + y * _marksInRow;
  const auto note = [=](unsigned x, float middle, float part) {
    const float spilt = part * (middle - x);
    changes[x] += part - spilt;
    changes[x + 1] += spilt;
    marks[x / 64] |= uint64_t{1} << x % 64;
    marks[(x + 1) / 64] |= uint64_t{1} << (x + 1) % 64;
  };
  int x = int(left);
  if (right <= x + 1) return note(x, (left + right) / 2, height);
  const float heightPerPixel = height / (right - left);
  for (; left < right; left = float(++x)) {
    const float end = std::min(float(x + 1), right);
    note(x, (left + end) / 2, (end - left) * heightPerPixel);
  }
}

void ShapeFiller::paintRow(int y, const PixelBox& box, const Paint& paint) {
  float* changes = _changes.data() + y * _changesInRow;
  uint64_t* marks = _marks.data() + y * _marksInRow;
  uint32_t* row = _target.row(box.top + y);
  float winding = 0;
  uint32_t cover = 0;
  int painted = box.left;
  for (size_t word = 0; word < _marksInRow; ++word) {
    for (uint64_t bits = std::exchange(marks[word], 0); bits != 0; bits &= bits - 1) {
      const int column = int(word * 64) + std::countr_zero(bits), x = std::min(box.left + column, box.right);
      winding += std::exchange(changes[column], 0.f);
      const auto next = uint32_t(std::min(std::abs(winding), 1.f) * 255 + 0.5f);
      if (next == cover) continue;
      if (cover > 0 && x == painted + 1) paint.putOn(row, painted, box.top + y, cover);
      if (cover > 0 && x > painted + 1) paint.putOn(row, painted, x, box.top + y, cover);
      cover = next;
      painted = x;
    }
  }
}
