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
  // A point that repeats the last one is passed over.
  void add(Vec2 point);
  void close();

  std::span<const Contour> getContours() const { return _contours; }
  std::span<const Vec2> getPoints(const Contour& contour) const;
  Rect getBox() const { return getBox({}); }
  // Of the points as that transform shows them.
  Rect getBox(const Affine& transform) const;

 private:
  std::vector<Vec2> _points;
  std::vector<Contour> _contours;
};

// Draws an outline by lines and curves that are given in a shape's own units.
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
  // A part of the unit circle, which `toEllipse` brings into the shape.
  void turn(const Affine& toEllipse, float fromAngle, float byAngle);
  void beginIfClosed();

  Outline& _outline;
  Affine _toPixels;
  Vec2 _start, _place;
  bool _isDown = false;
};

// So many straight pieces look round along that angle of a circle whose radius is in pixels.
int countArcPieces(float radius, float angle);
