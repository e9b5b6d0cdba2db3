/*
 * Picks the three font files of a language and hands them on in two ways: through the global
 * strings, and by registering them under the names "content", "primary" and "secondary".
 */
#include "qel/assets/style/Fonts.h"

#include "engine/nodes/Text.h"

// Until `loadFonts` has run, these hold the names of the fonts, not files.
std::string DEFAULT_TTF_FONT = "content";
std::string ALI_TTF_FONT = "primary";
std::string FZDHJIAN_TTF_FONT = "secondary";

namespace GameStyle {
namespace {

struct LanguageFonts {
  std::string_view language, content, primary, secondary;
};

// Stands outside the table because it is also the fallback.
constexpr LanguageFonts kEnglish = {"EN", "asset/font/FZCuYuanJian.TTF", "asset/font/FZdahei.ttf",
                                    "asset/font/FZdahei.ttf"};
constexpr LanguageFonts kFonts[] = {
    kEnglish,
    {"JA", "asset/font/HarmonyOS_Sans_SC_Bold.ttf", "asset/font/HarmonyOS_Sans_SC_Medium.ttf",
     "asset/font/HarmonyOS_Sans_SC_Regular.ttf"},
    {"ZH_CN", "asset/font/FZCuYuanJian.TTF", "asset/font/ALiHanYiHei.TTF", "asset/font/FZdahei.ttf"},
    {"ZH_TW", "asset/font/FZCuYuanJian.TTF", "asset/font/FZZYB.TTF", "asset/font/FZZYB.TTF"},
};

}  // namespace

void loadFonts(std::string_view language) {
  // A language that isn't in the table keeps this choice, but `setTextLanguage` below still gets
  // the language as it was given.
  const LanguageFonts* fonts = &kEnglish;
  for (const LanguageFonts& candidate : kFonts)
    if (candidate.language == language) fonts = &candidate;
  DEFAULT_TTF_FONT = fonts->content;
  ALI_TTF_FONT = fonts->primary;
  FZDHJIAN_TTF_FONT = fonts->secondary;
  setFontFile("content", fonts->content);
  setFontFile("primary", fonts->primary);
  setFontFile("secondary", fonts->secondary);
  setTextLanguage(language);
}

}  // namespace GameStyle
