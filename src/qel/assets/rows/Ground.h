#pragma once

#include "engine/Geometry.h"

// What a piece lies on: a popup's paper is light; rows, bands and backdrops are dark.
enum class Ground { kDark, kLight };

// Letters on light ground, and the outline of letters on dark ground.
inline constexpr Color kPaperInk = Color::hex(0x232e3f), kDarkOutline = Color::hex(0x1b2440);
