#pragma once

#include <pugixml.hpp>

#include "engine/drawing/Pixels.h"

// Draws the plain kind of SVG that our own art is written in, several times as fast as the picture library and with
// the same look: shapes and paths in groups, transforms, "#" colours, gradients and lines. Stretched to that size.
// Nothing for a drawing that uses anything else, such as styles or units. Any thread may call it.
Ref<Pixels> paintSvg(pugi::xml_node root, int width, int height);
