#pragma once

#include <pugixml.hpp>

#include "engine/drawing/Pixels.h"

// Draws the plain kind of SVG in which our own art is written, stretched to that size: shapes and paths in groups,
// transforms, "#" colours, gradients and lines. It is several times as fast as the library SDL_image, and the result
// looks the same. Returns null for a drawing that uses anything else, such as styles or units. Any thread may call it.
Ref<Pixels> paintSvg(pugi::xml_node root, int width, int height);
