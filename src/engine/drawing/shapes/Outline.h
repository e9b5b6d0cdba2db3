#pragma once

#include <span>
#include <vector>

#include "engine/Geometry.h"

// The edge of a shape as straight pieces, in pixels.
class Outline {
 public:
  struct Contour {
    size_t first, end;
    bool isClosed;
  };

  void clear();
  void begin(Vec2 point);
  // Adds a point. One that is equal to the last point is left out.
  void add(Vec2 point);
  void close();

  std::span<const Contour> getContours() const { return _contours; }
  std::span<const Vec2> getPoints(const Contour& contour) const;
  Rect getBox() const { return getBox({}); }
  // Returns the box around the transformed points. Empty if there are none, or if a place isn't finite.
  Rect getBox(const Affine& transform) const;

 private:
  std::vector<Vec2> _points;
  std::vector<Contour> _contours;
};

// Draws lines and curves into an outline. Their places are in a shape's own units.
class Pen {
 public:
  Pen(Outline& outline, const Affine& toPixels) : _outline(outline), _toPixels(toPixels) {}

  Vec2 getPlace() const { return _place; }
  void moveTo(Vec2 to);
  void lineTo(Vec2 to);
  void curveTo(Vec2 control, Vec2 to);
  void curveTo(Vec2 firstControl, Vec2 secondControl, Vec2 to);
  void arcTo(Vec2 radii, float degrees, bool isLarge, bool isClockwise, Vec2 to);
  void close();

  void drawEllipse(Vec2 center, Vec2 radii);
  void drawBox(const Rect& box, Vec2 cornerRadii);

 private:
  // Adds a part of the unit circle without its two ends. `toEllipse` transforms the circle into the shape's units, and
  // angles are in radians.
  void turn(const Affine& toEllipse, float fromAngle, float byAngle);
  void beginIfClosed();

  Outline& _outline;
  Affine _toPixels;
  Vec2 _start, _place;
  bool _isDown = false;
};

// Returns how many straight pieces make an arc look round. The radius is in pixels, the angle in radians.
int countArcPieces(float radius, float angle);
