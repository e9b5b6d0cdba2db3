#pragma once

#include <string>
#include <string_view>

// The three fonts of the language in force, as files, for texts that name their font in markup. Labels
// can say "content", "primary" or "secondary" instead.
extern std::string DEFAULT_TTF_FONT;   // content: body texts
extern std::string ALI_TTF_FONT;       // primary: large numbers, names, titles
extern std::string FZDHJIAN_TTF_FONT;  // secondary: buttons and tabs

constexpr float ALL_ICON_AMOUNT_FONT_SIZE = 24;

namespace GameStyle {

// Takes the fonts of a language ("ZH_CN", "ZH_TW", "EN", "JA"; others as English). Once at the start of
// the game: what is on the screen keeps its fonts.
void loadFonts(std::string_view language);

}  // namespace GameStyle
