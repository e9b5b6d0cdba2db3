#pragma once

#include "engine/Geometry.h"
#include "engine/drawing/Pixels.h"

// One thing to draw on the screen. All places are in screen pixels unless noted.
struct DrawCommand {
  enum class Kind : uint8_t {
    kCopy,         // pixels as they are, their corner at (x, y)
    kUpright,      // scaled, or stretched as a frame
    kTransformed,  // turned or skewed
    kSector,       // like kTransformed, but only between two angles
    kFill,
    kPushMask,  // the commands from here to kPopMask...
    kPopMask,   // ...are shown inside the mask's alpha, or outside it if `inverted`
  };

  Kind kind = Kind::kCopy;
  bool inverted = false;
  PixelTone tone;
  PixelBox box;  // nothing outside it is changed
  uint32_t color = 0;
  int x = 0, y = 0;
  Ref<Pixels> pixels;
  Affine toPicture;  // from screen pixels to the picture's
  Rect part;         // in the picture's pixels
  // For kUpright: the part of a frame's picture that is stretched, so that the frame fills `part`. Empty for other
  // pictures.
  PixelBox middle;
  // For kSector: the centre, and the two directions between which the sector lies, clockwise. y grows downwards.
  Vec2 center, from, to;
  bool isWide = false;  // the sector is larger than half a turn

  friend bool operator==(const DrawCommand&, const DrawCommand&) = default;
};

// Draws a list of commands inside a box, in place of all that was there before.
void drawCommands(Pixels& target, const PixelBox& box, const std::vector<DrawCommand>& commands);
// Returns a few boxes around all that looks different now, which may overlap. If that is most of the screen, returns
// the whole screen.
std::vector<PixelBox> findChanges(const std::vector<DrawCommand>& before, const std::vector<DrawCommand>& now,
                                  const PixelBox& screen);
