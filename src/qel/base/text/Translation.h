#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "qel/base/text/LanguageEnv.h"

// The texts of the language in force, unless that is English: the package that was downloaded, else the one that
// this program was built with. Only `Strings` and what shows words of its own ask here.
namespace Translation {

// Where the package of a language is kept, below the writable folder.
std::string getPath(LanguageEnum language);
bool isThere(LanguageEnum language);

// Nothing for what isn't translated yet.
std::optional<std::string> find(std::string_view key);
// Says once for each text that English stands in for it.
void reportMissing(std::string_view key);
// A new package is there, or another language in force.
void reload();
// Another number after each `reload`; for whoever keeps what he found.
int getEdition();

}  // namespace Translation
