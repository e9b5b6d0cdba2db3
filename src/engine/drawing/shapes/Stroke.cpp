/*
 * Turns a line into the shape that it covers when drawn with some width. `addStroke` first cuts
 * the line into dashes if there are any, then passes each contour to a `Stroker`. An open line
 * becomes one contour, which runs along one side, around the cap and back along the other. A
 * closed line becomes two that run in opposite directions, so their windings cancel out inside the
 * ring. The new contours aren't marked as closed, since filling joins their ends anyway.
 */
#include "engine/drawing/shapes/Stroke.h"

#include <cmath>
#include <numbers>
#include <numeric>
#include <utility>

namespace {

// A straight piece of the line's middle.
struct Leg {
  Vec2 direction;
  float length;

  Leg(Vec2 from, Vec2 to) {
    const Vec2 way = to - from;
    length = std::sqrt(way.x * way.x + way.y * way.y);
    // Two equal points still get a direction of length 1, which avoids dividing by zero.
    direction = length > 0 ? way * (1 / length) : Vec2{1, 0};
  }
  // The direction after a quarter turn: a leg that heads to (1, 0) has its side at (0, -1).
  Vec2 getSide() const { return {direction.y, -direction.x}; }
};

// Makes the outline of a line by walking along one side of it, and back along the other.
class Stroker {
 public:
  Stroker(Outline& edge, const Stroke& stroke) : _edge(edge), _stroke(stroke), _reach(stroke.width / 2) {}

  void addLine(std::span<const Vec2> points, bool isClosed) {
    // A single point has no direction. A dash of length zero ends up here too.
    if (points.size() < 2) return;
    const std::vector<Vec2> backwards(points.rbegin(), points.rend());
    // Reset once for both walks of an open line, so the way back continues the same contour.
    // `walkAround` resets it for each side.
    _isBegun = false;
    for (const std::span<const Vec2> side : {points, std::span(backwards)})
      isClosed ? walkAround(side) : walkAlong(side);
  }

 private:
  void add(Vec2 point) { std::exchange(_isBegun, true) ? _edge.add(point) : _edge.begin(point); }

  void walkAround(std::span<const Vec2> points) {
    _isBegun = false;
    Leg in(points.back(), points[0]);
    for (size_t i = 0; i < points.size(); ++i) {
      const Leg out(points[i], points[i + 1 < points.size() ? i + 1 : 0]);
      addJoin(points[i], in, out);
      in = out;
    }
  }

  void walkAlong(std::span<const Vec2> points) {
    Leg in(points[0], points[1]);
    add(points[0] + in.getSide() * _reach);
    for (size_t i = 1; i + 1 < points.size(); ++i) {
      const Leg out(points[i], points[i + 1]);
      addJoin(points[i], in, out);
      in = out;
    }
    // The cap ends on the other side of the line, where the walk back adds its first point.
    addCap(points.back(), in);
  }

  void addJoin(Vec2 corner, const Leg& in, const Leg& out) {
    // The cosines of the sharpest turn that gets a tip, and of a turn so slight that a tip looks round.
    constexpr float kSharpestMiter = -0.875f;
    // Wider lines need a straighter turn, as a tip shows more on them: a reach of 2 gives 0.9, one
    // of 10 gives 0.98.
    const float nearlyStraight = 1 - 0.2f / std::max(_reach, 1.f);
    const float cos = in.direction.x * out.direction.x + in.direction.y * out.direction.y;
    const float sin = in.direction.x * out.direction.y - in.direction.y * out.direction.x;
    const bool isInside = sin < 0;
    // On the inside, the two sides cross at sin / (1 + cos) * reach before the corner, which must
    // lie within the shorter leg. Multiplied out, this needs no division, as 1 + cos is 0 when the
    // line turns right back.
    const bool meets = isInside ? -sin * _reach < std::min(in.length, out.length) * (1 + cos)
                                : cos > (_stroke.join == Stroke::Join::kMiter ? kSharpestMiter : nearlyStraight);
    // This point lies on both sides at once. For a reach of 2 and a right angle from (1, 0) to (0,
    // 1), it is the corner plus (2, -2).
    if (meets) return add(corner + (in.getSide() + out.getSide()) * (_reach / (1 + cos)));
    add(corner + in.getSide() * _reach);
    // Where the inner sides don't meet, the edge goes through the corner itself. For a round join,
    // rounding may push the cosine below -1, for which acos gives NaN, so it is limited.
    if (isInside)
      add(corner);
    else if (_stroke.join == Stroke::Join::kRound)
      addArc(corner, in.getSide(), std::acos(std::max(cos, -1.f)));
    add(corner + out.getSide() * _reach);
  }

  void addCap(Vec2 end, const Leg& leg) {
    add(end + leg.getSide() * _reach);
    // Half a turn from this side passes through the leg's direction, so the cap bulges outwards.
    if (_stroke.cap == Stroke::Cap::kRound) addArc(end, leg.getSide(), std::numbers::pi_v<float>);
    if (_stroke.cap != Stroke::Cap::kSquare) return;
    add(end + (leg.direction + leg.getSide()) * _reach);
    add(end + (leg.direction - leg.getSide()) * _reach);
  }

  // Adds the points of an arc, without its two ends.
  void addArc(Vec2 center, Vec2 from, float angle) {
    const int pieces = countArcPieces(_reach, angle);
    const float cos = std::cos(angle / pieces), sin = std::sin(angle / pieces);
    for (int i = 1; i < pieces; ++i) {
      from = {from.x * cos - from.y * sin, from.x * sin + from.y * cos};
      add(center + from * _reach);
    }
  }

  Outline& _edge;
  const Stroke& _stroke;
  float _reach;
  bool _isBegun = false;
};

// Even dashes are drawn and odd ones are gaps. With lengths 6 and 2 on a leg of 10, a dash runs
// from 0 to 6 and the next begins at 8. `left` is then 14 - 10 = 4, so that dash goes on for 4
// into the next leg. The lengths must have a sum above zero.
void addDashes(Outline& dashed, std::span<const Vec2> points, bool isClosed, const std::vector<float>& dashes) {
  // Limits the work for tiny dashes. The number is even, so the rest of the contour is drawn
  // unbroken.
  constexpr size_t kMostDashes = 10000;
  size_t dash = 0;
  float left = dashes[0];
  dashed.begin(points[0]);
  for (size_t i = 0; i + !isClosed < points.size(); ++i) {
    const Leg leg(points[i], points[(i + 1) % points.size()]);
    for (; left < leg.length && dash < kMostDashes; left += dashes[++dash % dashes.size()]) {
      const Vec2 change = points[i] + leg.direction * left;
      dash % 2 == 0 ? dashed.add(change) : dashed.begin(change);
    }
    left -= leg.length;
    if (dash % 2 == 0) dashed.add(points[(i + 1) % points.size()]);
  }
}

}  // namespace

// `edge` must not be `middle`, whose points are read while `edge` grows. Dashes that are all zero
// count as none.
void addStroke(Outline& edge, const Outline& middle, const Stroke& stroke) {
  Outline dashed;
  const bool isDashed = std::accumulate(stroke.dashes.begin(), stroke.dashes.end(), 0.f) > 0;
  if (isDashed)
    for (const Outline::Contour& contour : middle.getContours())
      addDashes(dashed, middle.getPoints(contour), contour.isClosed, stroke.dashes);
  const Outline& lines = isDashed ? dashed : middle;
  Stroker stroker(edge, stroke);
  for (const Outline::Contour& contour : lines.getContours())
    stroker.addLine(lines.getPoints(contour), contour.isClosed);
}
