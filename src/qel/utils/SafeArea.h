#pragma once

#include "engine/Geometry.h"

// Keeps the screens' content away from the device's cut-outs and from what the player's setting leaves free:
// on each side the larger one counts. Screens built later use it.
void applySafeArea(const Insets& playerSetting = {});
