#pragma once

#include <string>
#include <vector>

#include "engine/Geometry.h"

// The qualities of the gems' items.
enum class GemQuality { blue = 3, purple = 4, orange = 5 };

GemQuality getGemQuality(std::string_view itemId);

// Of its name in the ticker.
constexpr Color GemColor(GemQuality quality) {
  return Color::hex(quality == GemQuality::orange ? 0xffa93a : quality == GemQuality::purple ? 0xd592ff : 0x6fc0ff);
}

// Empty for a quality that no gem has.
constexpr std::string_view GemPath(GemQuality quality) {
  switch (quality) {
    case GemQuality::blue: return "dravok_gem_blue.png";
    case GemQuality::purple: return "dravok_gem_purple.png";
    case GemQuality::orange: return "dravok_gem_orange.png";
  }
  return {};
}

// An opened pack.
struct DravokPack {
  std::vector<GemQuality> gemsQualityList;
  std::string rewardId;
};
