#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Ref.h"

// A drawn letter: how much of each pixel it covers, from 0 to 255, in rows from the top. `left` and `top` lead to its
// upper left corner from the pen, which stands on the base line; `top` counts upwards.
struct Glyph {
  int left = 0, top = 0, width = 0, height = 0;
  std::vector<uint8_t> cover;
};

// A font in any size. Widths are fractions of the font size, and the same on every screen.
class Font : public Object {
 public:
  // Returns the font of a style ("content", "primary" or "secondary") or of a font file. If the file is missing or
  // can't be read, the fallback font is returned; a broken file is also logged.
  static Ref<Font> get(std::string_view name);

  // Frees the memory that font files take. The next new letter reads again what it needs.
  static void letGoOfFiles();

  // The height of a line, and how far its base line lies below its top, in fractions of the font size. They are the
  // same for every font.
  static constexpr float kLineHeight = 1.2f;
  static constexpr float kAscent = 0.98f;

  virtual float getAdvance(char32_t letter) const = 0;
  // `phase` moves the letter to the right by quarters of a pixel. `outline` makes it grow by that many pixels on all
  // sides.
  virtual const Glyph& getGlyph(char32_t letter, float pixelSize, int phase, float outline) const = 0;
};
