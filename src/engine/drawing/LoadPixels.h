#pragma once

#include <string>
#include <string_view>

#include "engine/drawing/Pixels.h"

// A picture file of any usual format. Nothing when it can't be read; `problem` says why. Any thread may call it.
Ref<Pixels> loadPixels(const std::string& path, std::string& problem);
// Straight colours, as files and other libraries have them.
Ref<Pixels> pixelsFromRgba(int width, int height, const uint8_t* rgba);
// An SVG drawing stretched to that size.
Ref<Pixels> drawSvg(std::string_view svg, int width, int height);
// By the picture library, for drawings that use more of SVG than `paintSvg` knows. It is slow, and keeps their shape.
Ref<Pixels> drawAnySvg(std::string_view svg, int width, int height);
