#include "LanguagePack.h"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <map>
#include <sstream>
#include <vector>

#include "CsvFile.h"

namespace fs = std::filesystem;

namespace {

struct Text {
  std::string place, text;
};

std::vector<fs::path> listFiles(const fs::path& folder) {
  std::vector<fs::path> files;
  // There is no folder if nothing has been translated into the language yet.
  if (!fs::exists(folder)) return files;
  for (const auto& entry : fs::directory_iterator(folder))
    if (entry.path().extension() == ".csv") files.push_back(entry.path());
  std::sort(files.begin(), files.end());
  return files;
}

std::string onOneLine(std::string text) {
  for (size_t at = 0; (at = text.find('\n', at)) != text.npos;) text.replace(at, 1, "\\n");
  return text;
}

}  // namespace

void packLanguage(const fs::path& folder, const fs::path& output) {
  std::map<std::string, Text> texts;
  const auto complain = [](const std::string& place, const std::string& problem) {
    std::fprintf(stderr, "%s: %s\n", place.c_str(), problem.c_str());
  };
  for (const fs::path& file : listFiles(folder)) {
    const std::string name = fs::relative(file, folder.parent_path()).generic_string();
    std::stringstream content;
    content << std::ifstream(file, std::ios::binary).rdbuf();
    for (const CsvRow& row : readCsv(content.str(), true)) {
      const std::string place = "data/texts/" + name + ":" + std::to_string(row.line);
      if (row.cells.size() != 2) {
        complain(place, "a line holds a key, a comma and the text");
        continue;
      }
      const auto [known, isNew] = texts.try_emplace(row.cells[0], Text{place, onOneLine(row.cells[1])});
      if (!isNew) complain(place, "\"" + row.cells[0] + "\" is there already, in " + known->second.place);
    }
  }
  fs::create_directories(output.parent_path());
  std::ofstream packed(output, std::ios::binary);
  for (const auto& [key, text] : texts) packed << key << '\t' << text.text << '\n';
  packed.exceptions(std::ios::failbit | std::ios::badbit);
  packed.flush();
}
