/*
 * Looks up texts in the current language's package, which is read at the first request and then
 * kept in memory as one sorted string. Lookups search that string by bytes, without an index. The
 * string, the keys already reported and the edition share one static object, and a reload resets
 * all but the edition, which goes up by one.
 */
#include "qel/base/text/Translation.h"

#include <filesystem>
#include <set>

#include "database/DataReader.h"
#include "engine/files/Files.h"
#include "foundation/Log.h"

namespace {

struct Package {
  int edition = 1;
  bool isRead = false;
  // Lines of key, tab and text, sorted by the keys' bytes.
  std::string lines;
  std::set<std::string, std::less<>> reported;
};

Package& package() {
  static Package shared;
  return shared;
}

std::string findFile(LanguageEnum language) {
  const std::string path = Translation::getPath(language);
  if (std::string downloaded = Files::find(path); !downloaded.empty()) return downloaded;
  const auto shipped = std::filesystem::path(DataReader::getDBFilePath()).parent_path() / path;
  // With an error code, a failed check counts as "not there" instead of throwing.
  std::error_code error;
  return std::filesystem::exists(shipped, error) ? shipped.string() : "";
}

const std::string& readLines() {
  Package& shared = package();
  if (shared.isRead) return shared.lines;
  // Set before the file is read, so a missing or empty package is tried and logged once, not at
  // every lookup, until `reload`.
  shared.isRead = true;
  const LanguageEnum language = LanguageEnv::getCurrentLanguage();
  if (language == LanguageEnv::kDefaultLanguage) return shared.lines;
  if (const std::string file = findFile(language); !file.empty()) shared.lines = Files::readText(file).value_or("");
  if (shared.lines.empty())
    logWarning("there are no texts in {}: English stands in for them", LanguageEnv::getName(language));
  return shared.lines;
}

std::string breakLines(std::string_view text) {
  std::string result(text);
  // A text takes one line of the package, so its line breaks are written there as a backslash and
  // an "n".
  for (size_t at = 0; (at = result.find("\\n", at)) != result.npos; ++at) result.replace(at, 2, "\n");
  return result;
}

}  // namespace

std::string Translation::getPath(LanguageEnum language) {
  return "languages/" + LanguageEnv::getName(language) + ".txt";
}

bool Translation::isThere(LanguageEnum language) { return !findFile(language).empty(); }

// A binary search over bytes, which relies on the sorted keys. In "a\tX\nb\tY\n", a search for "a"
// starts at byte 4, the line of "b", moves `end` to 4 and then finds "a" from byte 2.
std::optional<std::string> Translation::find(std::string_view key) {
  const std::string_view lines = readLines();
  size_t begin = 0, end = lines.size();
  while (begin < end) {
    const size_t middle = begin + (end - begin) / 2;
    // Goes back from the middle to the start of its line. Without an earlier line break, `npos` +
    // 1 gives 0.
    const size_t line = middle == 0 ? 0 : lines.rfind('\n', middle - 1) + 1;
    const size_t lineEnd = std::min(lines.find('\n', line), lines.size()), tab = lines.find('\t', line);
    // A line without a tab ends the whole search, so the package can't hold blank lines or
    // remarks.
    if (tab >= lineEnd) return {};
    const int order = lines.substr(line, tab - line).compare(key);
    if (order == 0) return breakLines(lines.substr(tab + 1, lineEnd - tab - 1));
    order < 0 ? begin = lineEnd + 1 : end = line;
  }
  return {};
}

void Translation::reportMissing(std::string_view key) {
  // With no package there is nothing to report for each key: `readLines` has already logged that,
  // and English needs none.
  if (!readLines().empty() && package().reported.emplace(key).second)
    logWarning("\"{}\" has no text in {} yet: English stands in for it", key,
               LanguageEnv::getName(LanguageEnv::getCurrentLanguage()));
}

void Translation::reload() { package() = {.edition = package().edition + 1}; }

int Translation::getEdition() { return package().edition; }
