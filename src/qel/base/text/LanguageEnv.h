#pragma once

#include <string>

// The values are stored on the device: they never change.
enum class LanguageEnum { ZH_CN = 1, ZH_TW = 2, EN = 3, JA = 4 };

// The language in force and what depends on it.
namespace LanguageEnv {

inline constexpr LanguageEnum kDefaultLanguage = LanguageEnum::EN;

// Chosen by the player, kept as "LangEnum"; a change takes effect with the next start of the game.
LanguageEnum getCurrentLanguage();
void setCurrentLanguage(LanguageEnum language);

// "EN": names the table of texts.
std::string getName(LanguageEnum language);
// Stands before the file names of that language's assets: "en_". The default language has none.
std::string getPrefix(LanguageEnum language);
// Where the language is sold: the column of a "Pay" record that holds the local price.
std::string getRegionCode();
// The currency of that price.
std::string getMoneyCode();

enum class WrapMode { kByWord, kByCharacter };
WrapMode getWrapMode();

}  // namespace LanguageEnv
