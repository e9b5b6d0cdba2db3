#pragma once

#include <filesystem>
#include <string>

// Packs the texts of one language, such as data/texts/ja, into a file that the game can search as it is: a line for
// each text, with its key, a tab and the text, sorted by the keys' bytes. A slip in a translation is told, and holds
// nobody's build up.
void packLanguage(const std::filesystem::path& folder, const std::filesystem::path& output);
