#pragma once

#include <pugixml.hpp>

#include "engine/drawing/ArtTint.h"

// Puts the drawing of a place, made by day, into the light that is nearest to the tint: dawn, sunset, night...
// docs/places.md tells what a drawing says about itself.
void lightPlace(pugi::xml_node drawing, Color tint);
