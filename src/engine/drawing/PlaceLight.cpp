/*
 * Recolours an SVG tree in place so that a scene drawn in daylight looks as it would at another
 * time of day. The tint picks one row of a fixed table, and a recursive walk applies that row: it
 * removes groups that this light hides, fades others, and rewrites the colours of what is left.
 * The walk overwrites the daylight colours that it compares with, so a tree should go through it
 * only once.
 */
#include "engine/drawing/PlaceLight.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <optional>
#include <string_view>

namespace {

struct PlaceLight {
  uint32_t tint;
  // The position is what counts: a colour found at index i of the day row becomes index i of the
  // chosen row, so the rows must keep the same order.
  std::array<uint32_t, 6> sky;
  uint32_t ambient;  // what white looks like in this light
  float sun, lowSun, lamps, stars;
};

// clang-format off
constexpr PlaceLight kPlaceLights[] = {
    // tint     zenith    sky       horizon   sunlight  cloud     its shade  ambient   sun  low  lamps stars
    {0x4a8fe8, {0x3f86e0, 0x8cc6f7, 0xe6f4fb, 0xfff6d8, 0xfffefa, 0xcfe0f5}, 0xffffff, 1,   0,   0,   0},    // day
    {0x58c14a, {0x3fa8d8, 0x9fe0e0, 0xf2fbd8, 0xfbffc8, 0xfffff4, 0xc8ebe0}, 0xeeffdc, 1,   0,   0,   0},    // spring
    {0xf5b8a0, {0x6f8fd8, 0xd8b8dc, 0xffe6c0, 0xffe6b8, 0xfff0e0, 0xd0a8cc}, 0xf2d8dc, .6f, .7f, .2f, 0},    // dawn
    {0xf2b33a, {0x5a9ad8, 0xc8d8d8, 0xffe8b0, 0xffe2a0, 0xfff6e0, 0xf0cca8}, 0xffe8c4, 1,   0,   .5f, 0},    // warm
    {0xf08a4a, {0x5a4a9c, 0xec7f86, 0xffd48a, 0xffc070, 0xffd2a0, 0xb8648c}, 0xf0b096, .9f, 1,   .5f, 0},    // sunset
    {0x7a6ae0, {0x27307c, 0x7468c0, 0xffb08c, 0xffa888, 0xf0a8b0, 0x6c5aa8}, 0xa494cc, .3f, .4f, 1,   0},    // evening
    {0x1c2a66, {0x0a1034, 0x1a2a66, 0x3c549c, 0x9ab4f0, 0x4a5c9c, 0x26346c}, 0x5060a4, .3f, 0,   1,   1},    // night
    {0x9a62e0, {0x200e4c, 0x56309c, 0xd070c8, 0xe0a0f0, 0x9c5cc0, 0x50308c}, 0x9c88e8, .2f, 0,   1,   .9f},  // violet
    {0x38a9c9, {0x14587c, 0x3ca4b4, 0xc4f0dc, 0xd8fff0, 0xc0f0e8, 0x4c9cb0}, 0x94ccd4, .4f, 0,   .8f, 0},    // teal
    {0xff8fc0, {0x8c6cd8, 0xf8a0cc, 0xffe8d8, 0xffe8e0, 0xfff0f4, 0xe898c8}, 0xffd8e4, .7f, 0,   .8f, 0},    // pink
    {0x8a9a7a, {0x7c9488, 0xb8c49c, 0xece8b8, 0xf4f0b0, 0xecf0d0, 0xa8b494}, 0xd0d8a4, .7f, 0,   .5f, 0},    // olive
    {0x8d97a8, {0x707c94, 0xa8b2c4, 0xdce2e8, 0xe8f0f8, 0xdce2ea, 0x949eb2}, 0xbcc8dc, .6f, 0,   0,   0},    // grey
};
// clang-format on
constexpr const PlaceLight& kDaylight = kPlaceLights[0];

const PlaceLight& findNearestLight(Color tint) {
  return *std::ranges::min_element(kPlaceLights, {}, [tint](const PlaceLight& light) {
    Color own = Color::hex(light.tint);
    return std::abs(own.r - tint.r) + std::abs(own.g - tint.g) + std::abs(own.b - tint.b);
  });
}

// Returns how strongly the groups of a kind, such as "stars", are seen in this light, from 0 to 1. std::nullopt for
// groups that are always seen.
std::optional<float> findStrength(const PlaceLight& light, std::string_view kind) {
  if (kind == "sun") return light.sun;
  if (kind == "low-sun") return light.lowSun;
  if (kind == "lamps") return light.lamps;
  if (kind == "stars") return light.stars;
  return std::nullopt;
}

// Sky colours must equal an entry of the day row exactly: 0x8cc6f7 becomes 0x1a2a66 at night.
// Others are multiplied by the ambient light per channel, unless they shine: 0x808080 at night
// gives 0x283052, as 128 * 80 / 255 is 40 for red.
uint32_t lightColor(const PlaceLight& light, uint32_t color, bool shines) {
  auto inSky = std::ranges::find(kDaylight.sky, color);
  if (inSky != kDaylight.sky.end()) return light.sky[inSky - kDaylight.sky.begin()];
  if (shines) return color;
  uint32_t lit = 0;
  for (int shift : {0, 8, 16}) lit |= ((color >> shift & 255) * (light.ambient >> shift & 255) / 255) << shift;
  return lit;
}

void lightColors(const PlaceLight& light, pugi::xml_node node, bool shines) {
  for (const char* name : {"fill", "stroke", "stop-color"}) {
    pugi::xml_attribute paint = node.attribute(name);
    // Values such as "none" or "url(...)" stay as they are, and so do missing attributes, whose
    // value is an empty text.
    if (paint.value()[0] != '#') continue;
    char text[8];
    uint32_t color = std::strtoul(paint.value() + 1, nullptr, 16);
    std::snprintf(text, sizeof text, "#%06x", lightColor(light, color, shines) & 0xffffff);
    paint = text;
  }
}

void lightChildren(const PlaceLight& light, pugi::xml_node parent, bool parentShines) {
  for (pugi::xml_node node = parent.first_child(), next; node; node = next) {
    // Fetched before the node may be removed, since a removed node has no next one.
    next = node.next_sibling();
    std::string_view kind = node.attribute("class").value();
    std::optional<float> strength = findStrength(light, kind);
    if (strength == 0.f) {
      parent.remove_child(node);
      continue;
    }
    if (strength) {
      node.remove_attribute("opacity");
      node.append_attribute("opacity") = *strength;
    }
    // A strength that gets here is above 0, so faded groups such as lamps keep their own colours,
    // and so does all inside them, apart from exact sky colours.
    bool shines = parentShines || strength || kind == "shines";
    lightColors(light, node, shines);
    lightChildren(light, node, shines);
  }
}

}  // namespace

void lightPlace(pugi::xml_node drawing, Color tint) { lightChildren(findNearestLight(tint), drawing, false); }
