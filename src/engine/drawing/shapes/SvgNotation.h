#pragma once

#include <optional>
#include <string_view>

#include "engine/drawing/shapes/Outline.h"

// The small languages inside SVG attributes.
namespace SvgNotation {

// Thrown for whatever our own drawings don't use, and for what is miswritten.
struct Unknown {};

// Reads the numbers of a text one after another, however they are parted.
class Numbers {
 public:
  explicit Numbers(std::string_view text) : _rest(text) {}

  bool hasMore();
  float next();
  Vec2 nextPair();
  // A single 0 or 1, which needs nothing behind it.
  bool nextFlag();
  // The letter that stands before the next numbers; 0 at the end.
  char nextLetter();

 private:
  std::string_view _rest;
};

float readNumber(std::string_view text);
// "40%" gives 0.4; nothing when there is no such sign.
std::optional<float> readShare(std::string_view text);
// "#rgb" or "#rrggbb"
Color readColor(std::string_view text);
// "translate(4 2) rotate(30)"
Affine readTransform(std::string_view text);
// "M0 0h10v10z"
void drawPath(Pen& pen, std::string_view text);

}  // namespace SvgNotation
