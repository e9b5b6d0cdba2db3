#include "qel/rules/StringChecker.h"

#include <algorithm>
#include <cctype>
#include <vector>

#include "database/DataReader.h"
#include "foundation/Utf8.h"

namespace {

// Blanks of all widths, control characters and joiners.
bool isForbidden(std::string_view character) {
  static constexpr std::string_view kHidden[] = {"\u00A0", "\u200B", "\u200C", "\u200D",
                                                 "\u2028", "\u2029", "\u3000", "\uFEFF"};
  if (character.size() == 1) {
    auto byte = static_cast<unsigned char>(character[0]);
    return byte <= ' ' || byte >= 0x7F;
  }
  return std::find(std::begin(kHidden), std::end(kHidden), character) != std::end(kHidden);
}

std::string toLower(std::string_view text) {
  std::string lower(text);
  for (char& c : lower) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  return lower;
}

std::string trim(std::string_view text) {
  size_t begin = text.size(), end = 0;
  for (size_t at = 0; at < text.size();) {
    size_t size = utf8FirstSize(text.substr(at));
    if (!isForbidden(text.substr(at, size))) begin = std::min(begin, at), end = at + size;
    at += size;
  }
  return std::string(end ? text.substr(begin, end - begin) : "");
}

}  // namespace

bool StringChecker::hasForbiddenWords(std::string_view text) {
  return checkString(text).result == StringCheckResult::HasForbiddenWord;
}

bool StringChecker::isAllofCharForbidden(std::string_view text) { return trim(text).empty(); }

StringChecker::Checked StringChecker::checkString(std::string_view text) {
  Checked checked{StringCheckResult::Normal, trim(text)};
  if (checked.text.empty()) return {StringCheckResult::AllOfCharForbidden, ""};
  std::string lower = toLower(checked.text);
  for (const Value::Entry& word : DataReader::getDataTable("ForbiddenWord").entries()) {
    std::string needle = toLower(word.key);
    for (size_t at = 0; (at = lower.find(needle, at)) != lower.npos; ++at) {
      checked.result = StringCheckResult::HasForbiddenWord;
      std::string stars(utf8Length(needle), '*');
      lower.replace(at, needle.size(), stars);
      checked.text.replace(at, needle.size(), stars);
    }
  }
  return checked;
}
