#pragma once

#include <string>
#include <string_view>

enum class StringCheckResult { Normal, HasForbiddenWord, AllOfCharForbidden };
enum class NameProblem { kNone, kEmpty, kHiddenLetter, kForbiddenWord };

// Names and messages that players type. Forbidden words stand in the table "ForbiddenWord"; forbidden
// characters are those that don't show.
namespace StringChecker {

// Without what doesn't show at its ends.
std::string trim(std::string_view text);
bool hasForbiddenWords(std::string_view text);
// True for an empty text too.
bool isAllofCharForbidden(std::string_view text);

struct Checked {
  StringCheckResult result;
  // Without forbidden characters at its ends, forbidden words as "*".
  std::string text;
};
Checked checkString(std::string_view text);
// Line breaks as blanks, for places that have room for a line or two.
std::string toOneLine(std::string text);

// Of whatever people name: themselves, clubs, children, forts. All of a name shows, or two could look the same.
NameProblem checkName(std::string_view name);

}  // namespace StringChecker
