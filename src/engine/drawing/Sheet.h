#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Pixels.h"

// A picture from a sheet, as it was before the packer trimmed and turned it.
struct SheetFrame {
  std::string name;
  Ref<Pixels> pixels;
};

// Returns the frames of a sheet, which is "<name>.plist" and the picture "<name>.png" beside it. Returns none if one of
// them is missing or can't be read; the latter is logged.
std::vector<SheetFrame> loadSheet(std::string_view plist);
