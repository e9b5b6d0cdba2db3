#pragma once

#include <optional>
#include <string_view>

#include "engine/Geometry.h"

// Colours of the art family: what a name says about them, and the shades of one colour.

// Qualities 1 (white) to 7 (rainbow).
Color qualityTint(int quality);
// By a colour word between signs, digits or capitals: "bg_k_lan_3.png" is blue, "btnYellow" is yellow.
std::optional<Color> findTintWord(std::string_view name);
// By the last number of a name: "img_quality_in4.png", "ck_SR13.png".
std::optional<Color> findTintNumber(std::string_view name);

// Lighter (above 0) or darker (below 0) as paint would be: light turns warmer, shade cooler and richer.
Color shade(Color color, float amount);
