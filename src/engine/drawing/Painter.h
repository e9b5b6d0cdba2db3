#pragma once

#include "engine/Geometry.h"

class Picture;

// How a node's pictures look: multiplied channels (0 to 1) and the grey flag.
struct Tone {
  Color factors{1, 1, 1, 1};
  bool gray = false;
  friend constexpr bool operator==(const Tone&, const Tone&) = default;
};

// What nodes draw with. Boxes are in the space of the node that is drawing; the node walk sets the
// transform and the tone before it calls `Node::draw`.
class Painter {
 public:
  virtual ~Painter() = default;

  // Part of a picture (in its own pixels from its top left; an empty box means all of it) into a box.
  virtual void drawPicture(const Picture& picture, const Rect& source, const Rect& target, bool flipX = false,
                           bool flipY = false) = 0;
  // Nine-slice: the cap is the stretched middle (x, y, width, height from the picture's top left).
  virtual void drawNineSlice(const Picture& picture, const Rect& cap, const Rect& target) = 0;
  virtual void fillBox(const Rect& target, Color color) = 0;
  // The part between two angles around the box's centre, in fractions of a turn from the top, clockwise.
  virtual void drawSector(const Picture& picture, const Rect& target, float from, float to) = 0;

  // Cuts everything until `popClip` at a box of the current space.
  virtual void pushClip(const Rect& box) = 0;
  virtual void popClip() = 0;
  // Keeps, until `popMask`, only what lies inside the picture's alpha, or outside it when inverted.
  virtual void pushMask(const Picture& picture, const Rect& target, bool inverted) = 0;
  virtual void popMask() = 0;

  // World box that can still be seen; nodes outside may skip their work.
  virtual Rect getVisibleBox() const = 0;
  // Screen pixels that a point of the current space takes, for what is made in its final size (letters).
  virtual float getPixelScale() const = 0;
  // Something was drawn in a passing way, since it seemed to move: draw once more even if nothing changes.
  virtual void askFinerFrame() = 0;

  Affine transform;
  Tone tone;
};
