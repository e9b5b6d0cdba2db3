/*
 * Keeps the current language and answers questions about it from one table of languages. The first
 * request settles the language, from the environment variable QEL_LANGUAGE if it names one, else
 * from the device's stored number. After that the cached value counts until `setCurrentLanguage`
 * replaces it.
 */
#include "qel/base/text/LanguageEnv.h"

#include <strings.h>

#include <cstdlib>
#include <optional>

#include "engine/files/UserDefaults.h"
#include "qel/base/text/Translation.h"

namespace {

using LanguageEnv::WrapMode;

struct Language {
  LanguageEnum id;
  const char* name;
  const char* prefix;
  const char* region;
  const char* money;
  WrapMode wrapMode;
};

constexpr const char* kStoredLanguage = "LangEnum";

// English must stay first, because `find` falls back to the first row.
constexpr Language kLanguages[] = {
    {LanguageEnum::EN, "EN", "", "US", "USD", WrapMode::kByWord},
    {LanguageEnum::JA, "JA", "ja_", "JP", "JPY", WrapMode::kByCharacter},
    {LanguageEnum::ZH_CN, "ZH_CN", "zh_cn_", "CN", "CNY", WrapMode::kByCharacter},
    {LanguageEnum::ZH_TW, "ZH_TW", "zh_tw_", "TW", "TWD", WrapMode::kByCharacter},
};

const Language& find(LanguageEnum id) {
  for (const Language& language : kLanguages)
    if (language.id == id) return language;
  return kLanguages[0];
}

std::optional<LanguageEnum> gCurrent;

// Returns the language that a developer wants to see without choosing it in the game:
// QEL_LANGUAGE=ja ./play --view mailboxView --shot mail.png
std::optional<LanguageEnum> findWished() {
  const char* wished = std::getenv("QEL_LANGUAGE");
  // Case doesn't matter, so "ja" finds "JA". An unknown name is ignored, and the stored language
  // counts.
  for (const Language& language : kLanguages)
    if (wished && strcasecmp(wished, language.name) == 0) return language.id;
  return {};
}

}  // namespace

LanguageEnum LanguageEnv::getCurrentLanguage() {
  if (!gCurrent)
    gCurrent = findWished().value_or(find(static_cast<LanguageEnum>(UserDefaults::getInt(kStoredLanguage))).id);
  return *gCurrent;
}

void LanguageEnv::setCurrentLanguage(LanguageEnum language) {
  // The new language is in place before the reload, so code that asks for it meanwhile gets the
  // new one. QEL_LANGUAGE, if set, still wins at the next start.
  gCurrent = language;
  Translation::reload();
  UserDefaults::setInt(kStoredLanguage, static_cast<int64_t>(language));
}

std::string LanguageEnv::getName(LanguageEnum language) { return find(language).name; }
std::string LanguageEnv::getPrefix(LanguageEnum language) { return find(language).prefix; }
std::string LanguageEnv::getRegionCode() { return find(getCurrentLanguage()).region; }
std::string LanguageEnv::getMoneyCode() { return find(getCurrentLanguage()).money; }
LanguageEnv::WrapMode LanguageEnv::getWrapMode() { return find(getCurrentLanguage()).wrapMode; }
