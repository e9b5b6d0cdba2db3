#pragma once

#include "engine/Geometry.h"

class Picture;

// How a node's pictures are coloured: a factor from 0 to 1 for each channel, and whether they are grey.
struct Tone {
  Color factors{1, 1, 1, 1};
  bool gray = false;
  friend constexpr bool operator==(const Tone&, const Tone&) = default;
};

// What nodes draw with. Boxes are in the coordinates of the node that is drawing. Its transform and tone are set before
// `Node::draw` is called.
class Painter {
 public:
  virtual ~Painter() = default;

  // Draws a part of a picture into a box. `source` counts from the picture's top left, in the units of
  // `Picture::getSize`; an empty box means all of it.
  virtual void drawPicture(const Picture& picture, const Rect& source, const Rect& target, bool flipX = false,
                           bool flipY = false) = 0;
  // Draws a frame: the middle of the picture is stretched while its edges stay. `cap` is that middle (x, y, width,
  // height from the picture's top left).
  virtual void drawNineSlice(const Picture& picture, const Rect& cap, const Rect& target) = 0;
  virtual void fillBox(const Rect& target, Color color) = 0;
  // Draws the part of a picture between two angles around the box's centre. Angles are fractions of a turn from the
  // top, clockwise.
  virtual void drawSector(const Picture& picture, const Rect& target, float from, float to) = 0;

  // Until `popClip`, cuts off everything that is drawn outside the box.
  virtual void pushClip(const Rect& box) = 0;
  virtual void popClip() = 0;
  // Of all that is drawn until `popMask`, shows only what lies inside the picture's alpha, or outside it if `inverted`.
  virtual void pushMask(const Picture& picture, const Rect& target, bool inverted) = 0;
  virtual void popMask() = 0;

  // Returns how many screen pixels a point of the current node takes. Letters, for example, are made in their final
  // size.
  virtual float getPixelScale() const = 0;
  // Asks for another frame even if nothing changes. Call it when something was drawn coarsely because it seemed to
  // move.
  virtual void askFinerFrame() = 0;

  Affine transform;
  Tone tone;
};
