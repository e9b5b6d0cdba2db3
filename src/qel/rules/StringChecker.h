#pragma once

#include <string>
#include <string_view>

enum class StringCheckResult { Normal, HasForbiddenWord, AllOfCharForbidden };
enum class NameProblem { kNone, kEmpty, kHiddenLetter, kForbiddenWord };

// Checks names and messages that players type. Forbidden words are those of the table "ForbiddenWord". Forbidden
// characters are those that can't be seen.
namespace StringChecker {

// Returns the text without invisible characters at its ends.
std::string trim(std::string_view text);
bool hasForbiddenWords(std::string_view text);
// True if no character of the text can be seen; also for an empty text.
bool isAllofCharForbidden(std::string_view text);

struct Checked {
  StringCheckResult result;
  // The text without forbidden characters at its ends, and with "*" for each letter of a forbidden word.
  std::string text;
};
Checked checkString(std::string_view text);
// Returns the text with blanks in place of line breaks and other control characters.
std::string toOneLine(std::string text);

// Checks the name that a player gives to themselves, a child or a fort. Each of its characters must be visible, since
// otherwise two names could look the same, so blanks aren't allowed. For a club's name see `ClubRules::hasUnfitLetter`.
NameProblem checkName(std::string_view name);

}  // namespace StringChecker
