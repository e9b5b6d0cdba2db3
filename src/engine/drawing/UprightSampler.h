#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/drawing/DrawCommand.h"

// Reads a picture that is scaled, or stretched as a frame, but not turned. Each of its rows is brought to the width on
// the screen only once, and serves all rows of the screen that lie in it.
class UprightSampler {
 public:
  UprightSampler(const DrawCommand& command, const PixelBox& clip);

  // Reads the part of a screen row that lies inside the clip.
  void read(int y, uint32_t* to);

 private:
  // The two neighbouring pixels of the picture between which a screen pixel lies, and their shares in 256ths.
  struct Tap {
    int first, second;
    uint32_t firstShare, secondShare;
  };
  struct Axis;
  struct WideRow {
    int number = -1;
    std::vector<uint32_t> pixels;
  };
  bool isStripe(const uint32_t* row) const;
  const uint32_t* widen(int row, int kept);

  const Pixels* _pixels;
  int _top;
  std::vector<Tap> _columns, _rows;
  // The columns that lie wholly in the middle of a frame, which is stretched.
  std::span<const Tap> _stretched;
  WideRow _wide[2];
};
