#pragma once

#include <filesystem>
#include <string>

// Packs the texts of one language, such as data/texts/ja, into a file that the game can search directly: a line for
// each text, with its key, a tab and the text, sorted by the keys' bytes. Mistakes in a translation are printed, but
// don't stop the build.
void packLanguage(const std::filesystem::path& folder, const std::filesystem::path& output);
