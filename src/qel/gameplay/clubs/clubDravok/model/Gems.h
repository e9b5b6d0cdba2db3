#pragma once

#include <string>
#include <vector>

#include "engine/Geometry.h"

// The quality of a gem, which is that of its item.
enum class GemQuality { blue = 3, purple = 4, orange = 5 };

GemQuality getGemQuality(std::string_view itemId);

// Returns the colour of a gem's name in the ticker.
constexpr Color GemColor(GemQuality quality) {
  return Color::hex(quality == GemQuality::orange ? 0xffa93a : quality == GemQuality::purple ? 0xd592ff : 0x6fc0ff);
}

// Returns the gem's picture, or "" if there is no gem of that quality.
constexpr std::string_view GemPath(GemQuality quality) {
  switch (quality) {
    case GemQuality::blue: return "dravok_gem_blue.png";
    case GemQuality::purple: return "dravok_gem_purple.png";
    case GemQuality::orange: return "dravok_gem_orange.png";
  }
  return {};
}

// An opened pack: its gems, and the reward that they bring.
struct DravokPack {
  std::vector<GemQuality> gemsQualityList;
  std::string rewardId;
};
