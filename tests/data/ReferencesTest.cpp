#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <sstream>

#include "database/DataReader.h"
#include "foundation/Similar.h"

namespace {

namespace fs = std::filesystem;

// One kind of name that code or layouts write out: how it looks there, and where it must exist.
struct Reference {
  const char* name;
  const char* folder;
  const char* extension;
  const char* pattern;
  const char* table;  // nullptr: the name is a table itself
};

class ReferencesTest : public testing::TestWithParam<Reference> {};

std::string read(const fs::path& file) {
  std::stringstream content;
  content << std::ifstream(file).rdbuf();
  return content.str();
}

std::vector<std::string> knownNames(const char* table) {
  return table ? DataReader::getKeysOfTable(table) : std::vector<std::string>();
}

}  // namespace

// What is named in the sources and layouts is there in data/.
TEST_P(ReferencesTest, AllLeadSomewhere) {
  const std::regex pattern(GetParam().pattern);
  const std::vector<std::string> known = knownNames(GetParam().table);
  for (const auto& entry : fs::recursive_directory_iterator(fs::path(SOURCE_DIR) / GetParam().folder)) {
    if (entry.path().extension() != GetParam().extension) continue;
    const std::string content = read(entry.path());
    std::istringstream lines(content);
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
      if (line.find('"') == line.npos || line.find("//") < line.find('"')) continue;
      for (std::sregex_iterator found(line.begin(), line.end(), pattern), end; found != end; ++found) {
        std::string name = (*found)[1];
        bool exists = GetParam().table ? !DataReader::getRecordById(GetParam().table, name).isNothing()
                                       : DataReader::hasTable(name) || content.find("hasTable(\"" + name) != content.npos;
        EXPECT_TRUE(exists) << fs::relative(entry.path(), SOURCE_DIR).string() << ":" << number << ": no "
                            << GetParam().name << " \"" << name << "\" in data/" << didYouMean(name, known);
      }
    }
  }
}

INSTANTIATE_TEST_SUITE_P(Data, ReferencesTest, testing::Values(
    Reference{"TextOfCode", "src", ".cpp", R"re(Strings::(?:get|newTemplate)\("([^"]+)"[,)])re", "Text_EN"},
    Reference{"TextOfLayout", "assets", ".xml", R"re("@([^"]+)")re", "Text_EN"},
    Reference{"Table", "src", ".cpp",
              R"re((?:ConfigReader|DataReader)::(?:get|require)(?!ConfigValue)[A-Za-z]+\("([^"]+)",?)re", nullptr},
    Reference{"Constant", "src", ".cpp", R"re(getConfigValue\("([^"]+)"\))re", "ConfigValue"},
    Reference{"Unlock", "src", ".cpp", R"re((?:isUnlock|canShow)\("([^"]+)"[,)])re", "UnlockSystem"},
    Reference{"ServerTable", "server", ".cpp", R"re(DataReader::(?:get|require)(?!ConfigValue)[A-Za-z]+\("([^"]+)",?)re", nullptr}),
    [](const auto& info) { return std::string(info.param.name); });
