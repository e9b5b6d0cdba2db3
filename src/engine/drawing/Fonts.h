#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Ref.h"

// A letter as it is drawn: how much of each pixel it covers. `left` and `top` lead from the pen, on the
// base line, to its corner; rows from the top.
struct Glyph {
  int left = 0, top = 0, width = 0, height = 0;
  std::vector<uint8_t> cover;
};

// A font face at any size. Widths are fractions of the font size and the same on every screen.
class Font : public Object {
 public:
  // "content", "primary", "secondary", or a font file. A missing or broken file gives the fallback font,
  // with one log line.
  static Ref<Font> get(std::string_view name);

  // What has been read of the font files leaves memory; the next new letter brings back what it needs.
  static void letGoOfFiles();

  // The line's height and where the letters stand in it, the same for every font.
  static constexpr float kLineHeight = 1.2f;
  static constexpr float kAscent = 0.98f;

  virtual float getAdvance(char32_t letter) const = 0;
  // `phase`: quarters of a pixel that the letter is moved to the right. `outline`: pixels around it.
  virtual const Glyph& getGlyph(char32_t letter, float pixelSize, int phase, float outline) const = 0;
};
