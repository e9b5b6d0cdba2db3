/*
 * Matches text against patterns by backtracking. `hasPattern` tries the possible starts, and
 * `startsWithPattern` handles the first item with its repeat sign, then calls itself for what
 * follows. `itemLength` finds where an item ends, and `isItem` tests one character against it.
 */
#include "foundation/TextPattern.h"

#include <cctype>

namespace {

bool isOfClass(char character, char className) {
  // The character functions are undefined for negative values, which a plain `char` may have.
  int c = static_cast<unsigned char>(character);
  bool is;
  switch (std::tolower(static_cast<unsigned char>(className))) {
    case 'a': is = std::isalpha(c); break;
    case 'd': is = std::isdigit(c); break;
    case 'l': is = std::islower(c); break;
    case 'p': is = std::ispunct(c); break;
    case 's': is = std::isspace(c); break;
    case 'u': is = std::isupper(c); break;
    case 'w': is = std::isalnum(c); break;
    case 'x': is = std::isxdigit(c); break;
    default: return character == className;
  }
  // A capital flips the answer: for "%D" and '7', `is` is true and so is the capital test, so the
  // result is false.
  return is != (std::isupper(static_cast<unsigned char>(className)) != 0);
}

// Returns how many characters the first item of the pattern takes, such as "a", "%d" or "[a-z]".
size_t itemLength(std::string_view pattern) {
  if (pattern[0] == '%') return pattern.size() > 1 ? 2 : 1;
  if (pattern[0] != '[') return 1;
  // In "[^]a]" the scan starts at 2, passes the first "]" and stops at 4, so the length is 5.
  size_t i = pattern.size() > 1 && pattern[1] == '^' ? 2 : 1;
  // A "]" right after the opening bracket belongs to the set.
  for (bool isFirst = true; i < pattern.size() && (isFirst || pattern[i] != ']'); isFirst = false)
    i += pattern[i] == '%' ? 2 : 1;
  // A set that is never closed takes the rest of the pattern.
  return i < pattern.size() ? i + 1 : pattern.size();
}

bool isInSet(char c, std::string_view set) {
  bool isComplement = set.starts_with('^');
  if (isComplement) set.remove_prefix(1);
  for (size_t i = 0; i < set.size(); ++i) {
    if (set[i] == '%' && i + 1 < set.size()) {
      if (isOfClass(c, set[++i])) return !isComplement;
    } else if (i + 2 < set.size() && set[i + 1] == '-') {
      // A range needs a character after the dash, so in "[a-]" the dash stands for itself.
      if (set[i] <= c && c <= set[i + 2]) return !isComplement;
      i += 2;
    } else if (set[i] == c) {
      return !isComplement;
    }
  }
  return isComplement;
}

bool isItem(char c, std::string_view item) {
  if (item.size() == 1) return item[0] == '.' || item[0] == c;
  if (item[0] == '%') return isOfClass(c, item[1]);
  return isInSet(c, item.substr(1, item.size() - (item.back() == ']' ? 2 : 1)));
}

bool startsWithPattern(std::string_view text, std::string_view pattern) {
  if (pattern.empty()) return true;
  // Only a `$` at the end of the pattern is an anchor. Elsewhere it is an ordinary character.
  if (pattern == "$") return text.empty();
  size_t length = itemLength(pattern);
  std::string_view item = pattern.substr(0, length);
  char repeat = length < pattern.size() ? pattern[length] : '\0';
  auto isNext = [&](size_t at) { return at < text.size() && isItem(text[at], item); };

  if (repeat == '*' || repeat == '+') {
    size_t count = 0, least = repeat == '+';
    while (isNext(count)) ++count;
    // Tries the longest run first and gives back one character at a time. With 3 matches and `+`,
    // n is 3, 2, 1. Comparing before the decrement lets the unsigned n reach 0 for `*`.
    for (size_t n = count + 1; n-- > least;)
      if (startsWithPattern(text.substr(n), pattern.substr(length + 1))) return true;
    return false;
  }
  if (repeat == '-') {
    // Tries the rest of the pattern first and takes one more character only if that fails.
    for (size_t n = 0;; ++n) {
      if (startsWithPattern(text.substr(n), pattern.substr(length + 1))) return true;
      if (!isNext(n)) return false;
    }
  }
  if (repeat == '?') {
    std::string_view rest = pattern.substr(length + 1);
    // Taking the item comes first, so it is left out only when the rest can't match after it.
    return (isNext(0) && startsWithPattern(text.substr(1), rest)) || startsWithPattern(text, rest);
  }
  return isNext(0) && startsWithPattern(text.substr(1), pattern.substr(length));
}

}  // namespace

bool hasPattern(std::string_view text, std::string_view pattern) {
  if (pattern.starts_with('^')) return startsWithPattern(text, pattern.substr(1));
  // The end of the text counts as a start too, so "$" or "a*" matches even an empty text.
  for (size_t start = 0; start <= text.size(); ++start)
    if (startsWithPattern(text.substr(start), pattern)) return true;
  return false;
}
