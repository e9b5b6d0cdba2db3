#pragma once

#include "engine/Geometry.h"

// Keeps the content of screens away from the device's cut-outs, and from the margin that the player has set. On each
// side the larger of the two counts. Screens that are already open may keep the old margins.
void applySafeArea();

// The margin that the player has set for this device, in points from the left and the right side, 0 to 100.
int getStoredScreenEdge();
void storeScreenEdge(int points);
