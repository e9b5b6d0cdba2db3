#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Pixels.h"

// One picture of a sheet, as it was before the packer trimmed and turned it.
struct SheetFrame {
  std::string name;
  Ref<Pixels> pixels;
};

// The frames of "<name>.plist" with the picture beside it ("<name>.png"). None, with one log line, when
// either can't be read.
std::vector<SheetFrame> loadSheet(std::string_view plist);
