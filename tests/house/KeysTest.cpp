#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "foundation/Similar.h"

namespace {

// Finds keys that are read but never written. Game, server and tables pass maps to each other, and reading a key that
// isn't there gives `Value()` without a warning.
class MapKeys {
 public:
  void readCode(const std::filesystem::path& path) {
    std::ifstream file(path);
    std::string line;
    for (int number = 1; std::getline(file, line); ++number)
      if (const size_t first = line.find_first_not_of(' '); first != line.npos && line.compare(first, 2, "//") != 0)
        readLine(line, path.string() + ":" + std::to_string(number));
  }
  void readData(const std::filesystem::path& path) {
    std::ifstream file(path);
    std::string line;
    while (std::getline(file, line))
      if (!line.starts_with('#')) addWords(line);
  }

  // Returns the keys that nobody writes, each with a place that reads it.
  std::map<std::string, std::string> findUnwritten() const {
    std::map<std::string, std::string> unwritten;
    for (const auto& [key, place] : _read)
      if (!_written.contains(key)) unwritten[key] = place;
    return unwritten;
  }
  std::vector<std::string> getWritten() const { return {_written.begin(), _written.end()}; }

 private:
  static bool isWord(std::string_view text) { return !text.empty() && text.find_first_not_of(kLetters) == text.npos; }
  void addWords(std::string_view text) {
    for (size_t begin = 0; (begin = text.find_first_of(kLetters, begin)) != text.npos;) {
      const size_t end = std::min(text.find_first_not_of(kLetters, begin), text.size());
      _written.emplace(text.substr(begin, end - begin));
      begin = end;
    }
  }
  // True if `before` ends right before the second text of a call such as `call.record("ShopGoods", "goodsId")`. That
  // text is a key, while the first one is the name of a table.
  static bool isRecordsName(std::string_view before) {
    const size_t call = before.rfind("call.record(\"");
    return call != before.npos && before.ends_with("\", ") && std::ranges::count(before.substr(call), '"') == 2;
  }
  void readLine(std::string_view line, const std::string& place) {
    if (line.find("R\"") != line.npos) return addWords(line);
    for (size_t begin = 0; (begin = line.find('"', begin)) != line.npos;) {
      size_t end = line.find('"', ++begin);
      while (end != line.npos && line[end - 1] == '\\') end = line.find('"', end + 1);
      if (end == line.npos) return;
      const std::string_view text = line.substr(begin, end - begin), before = line.substr(0, begin - 1);
      const bool isRead = isWord(text) && (isRecordsName(before) || std::ranges::any_of(kReaders, [&](auto reader) {
                                             return before.ends_with(reader);
                                           }));
      if (isRead)
        _read.emplace(text, place);
      else
        addWords(text);
      begin = end + 1;
    }
  }

  static constexpr std::string_view kReaders[] = {"[",         ".has(",      "call.integer(", "call.list(",
                                                  "call.map(", "call.text(", "params.text("};
  static constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_";
  std::map<std::string, std::string> _read;
  std::set<std::string> _written;
};

std::set<std::string> readKeysOfOthers() {
  std::ifstream file("tests/house/keysOfOthers.txt");
  std::set<std::string> keys;
  for (std::string line; std::getline(file, line);)
    if (!line.starts_with('#')) keys.insert(line);
  return keys;
}

}  // namespace

TEST(Names, EveryKeyThatIsReadIsWrittenSomewhere) {
  MapKeys keys;
  for (const char* folder : {"src", "server"})
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
      if (entry.path().extension() == ".h" || entry.path().extension() == ".cpp") keys.readCode(entry.path());
  for (const char* folder : {"data/server", "data/tables", "data/terrain"})
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
      if (entry.is_regular_file()) keys.readData(entry.path());
  keys.readData("data/playerInfoPreview.json");

  std::set<std::string> ofOthers = readKeysOfOthers();
  for (const auto& [key, place] : keys.findUnwritten())
    if (ofOthers.erase(key) == 0)
      ADD_FAILURE() << place << ": this key is read, but nothing writes it: \"" << key << "\""
                    << didYouMean(key, keys.getWritten())
                    << "\nIf another server or a package may bring it, add it to tests/house/keysOfOthers.txt.";
  EXPECT_EQ(ofOthers, std::set<std::string>())
      << "take these out of tests/house/keysOfOthers.txt: they are written by now, or no longer read";
}
