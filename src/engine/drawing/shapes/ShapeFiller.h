#pragma once

#include <vector>

#include "engine/drawing/Pixels.h"
#include "engine/drawing/shapes/Outline.h"
#include "engine/drawing/shapes/Paint.h"

// Fills outlines with soft edges. Each pixel that an edge crosses notes by how much the cover changes there; a row is
// then painted from one such pixel to the next, so a shape costs little more than its edge.
class ShapeFiller {
 public:
  // Outlines are squeezed by these factors on their way onto the pixels.
  ShapeFiller(Pixels& target, Vec2 squeeze);

  // The pixels that it may touch.
  PixelBox findBox(const Outline& outline) const;
  // All that an outline winds around, in whichever direction.
  void fill(const Outline& outline, const PixelBox& box, const Paint& paint);

 private:
  void fillBand(const Outline& outline, const PixelBox& box, const Paint& paint);
  void addEdge(Vec2 from, Vec2 to);
  void addEdgeInside(Vec2 from, Vec2 to);
  void addToRow(int y, float left, float right, float height);
  void paintRow(int y, const PixelBox& box, const Paint& paint);

  Pixels& _target;
  Vec2 _squeeze;
  // Of the band that is being filled, and all zero between two: the changes, and a bit for each that is noted.
  // A thread keeps them for its next drawing: fresh memory costs more than a small one does.
  std::vector<float>& _changes;
  std::vector<uint64_t>& _marks;
  size_t _changesInRow = 0, _marksInRow = 0;
  float _width = 0, _height = 0;
};
