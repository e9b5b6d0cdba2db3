#pragma once

#include <optional>

#include "engine/Geometry.h"

// Converts field coordinates to points of the view and back. On the field, `nx` runs from -1 at the left edge to 1 at
// the right one, and `ny` from 0 at the near edge to 1 at the far one. View points count from the middle of the near
// edge.
class CoordMapper {
 public:
  struct ViewPoint {
    float x, y;
    float scale;  // the scale of what stands there
    float depth;  // larger is farther
  };
  virtual ~CoordMapper() = default;

  virtual ViewPoint norm2view(float nx, float ny) const = 0;
  virtual Vec2 view2norm(float vx, float vy) const = 0;
  // Lets things shrink evenly, from scale 1 at the near edge to `scale` at the far one. Without this call, they shrink
  // by the perspective, or not at all on a `TrapezoidCoordMapper`.
  void setFarScale(float scale) { _farScale = scale; }

 protected:
  float scaleAt(float ny, float otherwise) const { return _farScale ? 1 + (*_farScale - 1) * ny : otherwise; }

 private:
  std::optional<float> _farScale;
};

// Shows the field in perspective, from a point above the field and in front of it.
class PerspectiveCoordMapper : public CoordMapper {
 public:
  PerspectiveCoordMapper(float viewWidth, float viewHeight, float eyeHeight, float eyeDistance);
  ViewPoint norm2view(float nx, float ny) const override;
  Vec2 view2norm(float vx, float vy) const override;

 private:
  float _eyeY, _eyeZ, _unitX, _unitY;
};

// A field that narrows evenly towards a point, which is `focus` times the field's depth away.
class TrapezoidCoordMapper : public CoordMapper {
 public:
  TrapezoidCoordMapper(float viewWidth, float viewHeight, float focus)
      : _unitX(viewWidth / 2), _unitY(viewHeight), _focus(focus) {}
  ViewPoint norm2view(float nx, float ny) const override;
  Vec2 view2norm(float vx, float vy) const override;

 private:
  float _unitX, _unitY, _focus;
};
