#pragma once

#include <string>

// Joins two texts with the punctuation and spaces of the player's language. If the first text is empty, the second one
// is returned as it is.
namespace Phrases {

// Returns a list: "Attack +3, Health +5".
std::string list(const std::string& before, const std::string& next);
// Returns what is said about a subject: "All heroes: Attack +3".
std::string about(const std::string& subject, const std::string& words);
// Returns words or sentences that follow each other: "Ten draws", "It rings. Listen!".
std::string join(const std::string& before, const std::string& next);

}  // namespace Phrases
