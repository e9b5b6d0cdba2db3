#include "qel/battle/view/field/CoordMapper.h"

#include <cmath>

PerspectiveCoordMapper::PerspectiveCoordMapper(float viewWidth, float viewHeight, float eyeHeight, float eyeDistance)
    : _eyeY(-eyeDistance),
      _eyeZ(eyeHeight),
      _unitX(viewWidth / 2),
      _unitY(viewHeight * (1 + eyeDistance) / eyeHeight) {}

CoordMapper::ViewPoint PerspectiveCoordMapper::norm2view(float nx, float ny) const {
  const float p = 1 / (_eyeY - ny), shrink = _eyeY * p;
  return {nx * shrink * _unitX, -ny * _eyeZ * p * _unitY, scaleAt(ny, shrink), nx * nx + (ny - _eyeY) * (ny - _eyeY)};
}

Vec2 PerspectiveCoordMapper::view2norm(float vx, float vy) const {
  const float px = vx / _unitX, py = vy / _unitY, p = 1 / (py - _eyeZ);
  return {-px * _eyeZ * p, py * _eyeY * p};
}

CoordMapper::ViewPoint TrapezoidCoordMapper::norm2view(float nx, float ny) const {
  const float x = _unitX * (1 - ny / _focus) * nx, y = _unitY * ny;
  return {x, y, scaleAt(ny, 1), 1000 * (y + 200) + std::abs(x)};
}

Vec2 TrapezoidCoordMapper::view2norm(float vx, float vy) const {
  const float ny = vy / _unitY;
  return {_focus * vx / (_unitX * (_focus - ny)), ny};
}
