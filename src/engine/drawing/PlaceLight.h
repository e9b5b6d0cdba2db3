#pragma once

#include <pugixml.hpp>

#include "engine/drawing/ArtTint.h"

// Changes the colours of a place, which is drawn in daylight, to the light that is nearest to the tint, such as dawn,
// sunset or night. docs/places.md tells how a drawing names its parts for this.
void lightPlace(pugi::xml_node drawing, Color tint);
