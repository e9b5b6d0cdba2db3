#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "qel/base/text/LanguageEnv.h"

// The texts of the current language, unless that is English. They come from the package that was downloaded, or else
// from the one that was built with the program. Most code asks `Strings` instead, which falls back to English.
namespace Translation {

// Returns the path of a language's package below the writable folder.
std::string getPath(LanguageEnum language);
// True if this device has the language's texts, downloaded or built with the program. False for English, which needs no
// package.
bool isThere(LanguageEnum language);

// Returns `std::nullopt` if the text isn't translated.
std::optional<std::string> find(std::string_view key);
// Logs, once for each text, that English stands in for it.
void reportMissing(std::string_view key);
// Call it when a package has been downloaded or the language has changed.
void reload();
// Returns another number after each `reload`, so that whoever keeps texts knows when to read them again.
int getEdition();

}  // namespace Translation
