#pragma once

#include "engine/Geometry.h"
#include "engine/drawing/Pixels.h"

// One thing on the screen, ready to be drawn: all places are screen pixels.
struct DrawCommand {
  enum class Kind : uint8_t {
    kCopy,         // pixels as they are, their corner at (x, y)
    kUpright,      // scaled, or stretched as a frame
    kTransformed,  // turned or skewed
    kSector,       // a transformed one, between two angles
    kFill,
    kPushMask,  // what follows, until kPopMask...
    kPopMask,   // ...shows inside the mask's alpha, or outside it
  };

  Kind kind = Kind::kCopy;
  bool inverted = false;
  PixelTone tone;
  PixelBox box;  // touches nothing outside
  uint32_t color = 0;
  int x = 0, y = 0;
  Ref<Pixels> pixels;
  Affine toPicture;  // from screen pixels to the picture's
  Rect part;         // in the picture's pixels
  // kUpright: what a frame stretches of its picture, so that it fills `part`.
  PixelBox middle;
  // kSector: the rays from the centre that it lies between, clockwise; y downwards.
  Vec2 center, from, to;
  bool isWide = false;  // more than half a turn

  friend bool operator==(const DrawCommand&, const DrawCommand&) = default;
};

// Draws a list of commands inside a box; what was there before is gone.
void drawCommands(Pixels& target, const PixelBox& box, const std::vector<DrawCommand>& commands);
// The boxes that look different: few and not too large, they may overlap.
std::vector<PixelBox> findChanges(const std::vector<DrawCommand>& before, const std::vector<DrawCommand>& now,
                                  const PixelBox& screen);
