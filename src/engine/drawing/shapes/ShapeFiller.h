#pragma once

#include <vector>

#include "engine/drawing/Pixels.h"
#include "engine/drawing/shapes/Outline.h"
#include "engine/drawing/shapes/Paint.h"

// Fills outlines with soft edges. Each pixel that an edge crosses notes by how much the cover changes there. A row is
// then painted from one such pixel to the next, so a shape costs little more than its edge.
class ShapeFiller {
 public:
  // Outlines are multiplied by `squeeze` when they are put onto the pixels.
  ShapeFiller(Pixels& target, Vec2 squeeze);

  // Returns the pixels that the outline may touch. Empty if there are none.
  PixelBox findBox(const Outline& outline) const;
  // Fills everything that the outline winds around, in either direction. `box` comes from `findBox`.
  void fill(const Outline& outline, const PixelBox& box, const Paint& paint);

 private:
  void fillBand(const Outline& outline, const PixelBox& box, const Paint& paint);
  void addEdge(Vec2 from, Vec2 to);
  void addEdgeInside(Vec2 from, Vec2 to);
  void addToRow(int y, float left, float right, float height);
  void paintRow(int y, const PixelBox& box, const Paint& paint);

  Pixels& _target;
  Vec2 _squeeze;
  // The changes of cover in the band of rows that is being filled, and a bit for each pixel that has one. Both are all
  // zero between two bands. Each thread keeps them for its next drawing, since fresh memory costs more than a small
  // drawing does.
  std::vector<float>& _changes;
  std::vector<uint64_t>& _marks;
  size_t _changesInRow = 0, _marksInRow = 0;
  float _width = 0, _height = 0;
};
