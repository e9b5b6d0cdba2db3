#pragma once

#include <string>

// The languages of the game. Devices store these numbers, so they must not change.
enum class LanguageEnum { ZH_CN = 1, ZH_TW = 2, EN = 3, JA = 4 };

// The current language, and what depends on it.
namespace LanguageEnv {

inline constexpr LanguageEnum kDefaultLanguage = LanguageEnum::EN;

// The language that the player has chosen, stored on the device as "LangEnum". Screens that are already open keep their
// texts until the game restarts.
LanguageEnum getCurrentLanguage();
void setCurrentLanguage(LanguageEnum language);

// Returns the language's short name, such as "JA", as it stands in the names of its files.
std::string getName(LanguageEnum language);
// Returns what stands before the file names of the language's assets, such as "ja_"; "" for the default language.
std::string getPrefix(LanguageEnum language);
// Returns the region where the current language is sold, such as "US". The column of that name in the table "Pay" holds
// the local price.
std::string getRegionCode();
// Returns the currency of the local price in the table "Pay", such as "USD".
std::string getMoneyCode();

enum class WrapMode { kByWord, kByCharacter };
WrapMode getWrapMode();

}  // namespace LanguageEnv
