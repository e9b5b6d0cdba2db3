#pragma once

#include "engine/Geometry.h"

// Keeps the screens' content away from the device's cut-outs and from what the player's setting leaves free:
// on each side the larger one counts. Screens built later use it.
void applySafeArea();

// What the player set for this device: points from each side, 0 to 100.
int getStoredScreenEdge();
void storeScreenEdge(int points);
