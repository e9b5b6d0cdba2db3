#pragma once

#include <string>
#include <string_view>

// The files of the current language's three fonts, for texts that name their font in markup. Labels can say "content",
// "primary" or "secondary" instead.
extern std::string DEFAULT_TTF_FONT;   // content: body texts
extern std::string ALI_TTF_FONT;       // primary: large numbers, names, titles
extern std::string FZDHJIAN_TTF_FONT;  // secondary: buttons and tabs

constexpr float ALL_ICON_AMOUNT_FONT_SIZE = 24;

namespace GameStyle {

// Sets the fonts of a language ("ZH_CN", "ZH_TW", "EN" or "JA"; any other one gets the English fonts). Called at each
// start of the game: texts that are already shown keep their fonts.
void loadFonts(std::string_view language);

}  // namespace GameStyle
