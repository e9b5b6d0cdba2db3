#pragma once

#include <optional>
#include <string_view>

#include "engine/Geometry.h"

// The colours of our own drawings: which one a picture's name asks for, and the shades of a colour.

// Returns the colour of a quality, from 1 (white) to 7 (rainbow).
Color qualityTint(int quality);
// Returns the colour of the last colour word in the name: blue for "bg_k_lan_3.png", yellow for "btnYellow". Words are
// parted by signs, digits or capitals. std::nullopt if there is none.
std::optional<Color> findTintWord(std::string_view name);
// Returns the colour of the quality that the last number in the name stands for, as in "img_quality_in4.png" or
// "ck_SR13.png". std::nullopt if there is none, or if it has more than four digits.
std::optional<Color> findTintNumber(std::string_view name);

// Returns a lighter shade if `amount` is above 0, a darker one below 0. As with paint, lighter shades turn warmer, and
// darker ones cooler and richer.
Color shade(Color color, float amount);
