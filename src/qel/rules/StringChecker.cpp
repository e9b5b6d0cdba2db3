#include "qel/rules/StringChecker.h"

#include <algorithm>
#include <cctype>
#include <utility>

#include "database/DataReader.h"
#include "foundation/Utf8.h"

namespace {

// Blanks of all widths, control characters, joiners, fillers, marks of direction and variation, stray bytes.
constexpr std::pair<char32_t, char32_t> kHiddenLetters[] = {
    {0x0, 0x20},      {0x7F, 0xA0},     {0xAD, 0xAD},       {0x34F, 0x34F},     {0x61C, 0x61C},    {0x115F, 0x1160},
    {0x1680, 0x1680}, {0x17B4, 0x17B5}, {0x180B, 0x180F},   {0x2000, 0x200F},   {0x2028, 0x202F},  {0x205F, 0x206F},
    {0x2800, 0x2800}, {0x3000, 0x3000}, {0x3164, 0x3164},   {0xFE00, 0xFE0F},   {0xFEFF, 0xFEFF},  {0xFFA0, 0xFFA0},
    {0xFFF0, 0xFFFB}, {0xFFFD, 0xFFFD}, {0x1BCA0, 0x1BCA3}, {0x1D173, 0x1D17A}, {0xE0000, 0xE0FFF}};

bool isHidden(char32_t letter) {
  return std::ranges::any_of(kHiddenLetters,
                             [letter](const auto& range) { return range.first <= letter && letter <= range.second; });
}

std::string toLower(std::string_view text) {
  std::string lower(text);
  for (char& c : lower) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  return lower;
}

}  // namespace

std::string StringChecker::trim(std::string_view text) {
  size_t begin = text.size(), end = 0;
  for (size_t at = 0; at < text.size();) {
    size_t size = utf8FirstSize(text.substr(at));
    if (!isHidden(utf8Letters(text.substr(at, size))[0])) begin = std::min(begin, at), end = at + size;
    at += size;
  }
  return std::string(end ? text.substr(begin, end - begin) : "");
}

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

std::string StringChecker::toOneLine(std::string text) {
  std::ranges::replace_if(
      text, [](unsigned char letter) { return letter < ' '; }, ' ');
  return text;
}

NameProblem StringChecker::checkName(std::string_view name) {
  if (name.empty()) return NameProblem::kEmpty;
  if (std::ranges::any_of(utf8Letters(name), isHidden)) return NameProblem::kHiddenLetter;
  return hasForbiddenWords(name) ? NameProblem::kForbiddenWord : NameProblem::kNone;
}
