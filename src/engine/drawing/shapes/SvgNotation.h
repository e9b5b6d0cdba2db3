#pragma once

#include <optional>
#include <string_view>

#include "engine/drawing/shapes/Outline.h"

// Readers for the small languages inside SVG attributes.
namespace SvgNotation {

// Thrown for anything that our own drawings don't use, and for anything that is miswritten.
struct Unknown {};

// Reads the numbers of a text one after another. Blanks and commas between them are skipped.
class Numbers {
 public:
  explicit Numbers(std::string_view text) : _rest(text) {}

  bool hasMore();
  float next();
  Vec2 nextPair();
  // Reads a single 0 or 1. The next number may follow without a gap.
  bool nextFlag();
  // Returns the letter before the next numbers, or 0 at the end.
  char nextLetter();

 private:
  std::string_view _rest;
};

float readNumber(std::string_view text);
// Returns 0.4 for "40%", or std::nullopt if the text doesn't end with "%".
std::optional<float> readShare(std::string_view text);
// Reads "#rgb" or "#rrggbb".
Color readColor(std::string_view text);
// Reads a text such as "translate(4 2) rotate(30)".
Affine readTransform(std::string_view text);
// Draws a path such as "M0 0h10v10z".
void drawPath(Pen& pen, std::string_view text);

}  // namespace SvgNotation
