#pragma once

#include <string>
#include <string_view>

#include "engine/drawing/Pixels.h"

// Loads a picture file of any usual format. Returns null if it can't be read; `problem` then says why. Any thread may
// call it.
Ref<Pixels> loadPixels(const std::string& path, std::string& problem);
// Makes pixels from colours that aren't multiplied by their alpha, as files and other libraries have them.
Ref<Pixels> pixelsFromRgba(int width, int height, const uint8_t* rgba);
// Draws an SVG, stretched to that size. One that `paintSvg` doesn't know is left to `drawAnySvg`. Returns null if it
// can't be read.
Ref<Pixels> drawSvg(std::string_view svg, int width, int height);
// Like `drawSvg`, but always uses the library SDL_image, for drawings that use more of SVG than `paintSvg` knows. It is
// slow, and keeps the drawing's proportions.
Ref<Pixels> drawAnySvg(std::string_view svg, int width, int height);
