#include "qel/rules/PlayerNames.h"

#include "database/DataReader.h"
#include "foundation/Random.h"
#include "foundation/Utf8.h"
#include "qel/rules/StringChecker.h"

namespace {

constexpr int kDraws = 10;
constexpr const char* kNameTables[] = {"NameFirst", "NameMiddle", "NameLast"};
// The patterns of names. Each says for the three tables whether the name takes a word from them.
constexpr bool kNamePatterns[][3] = {{true, true, true}, {true, true, false}, {true, false, true}, {false, true, true}};

std::string drawName(const char* table) {
  const auto count = static_cast<int64_t>(DataReader::getCountOfRecord(table));
  const Value& key = DataReader::getDataByNameIdAndKey(table, std::to_string(Random::shared().random(count)), table);
  return DataReader::getDataByNameIdAndKey("Text_EN", key.asText(), "Text").asText();
}

std::string drawWords() {
  const auto& pattern = kNamePatterns[Random::shared().random(0, std::size(kNamePatterns) - 1)];
  std::string name;
  for (size_t i = 0; i < std::size(kNameTables); ++i)
    if (pattern[i]) name += drawName(kNameTables[i]);
  return name;
}

}  // namespace

std::string PlayerNames::draw() {
  const auto longest = static_cast<size_t>(DataReader::getConfigValue("Player_Name_MaxWords").asInt());
  std::string name;
  for (int i = 0; i < kDraws; ++i) {
    name = drawWords();
    if (utf8Length(name) <= longest && !StringChecker::hasForbiddenWords(name)) break;
  }
  return name;
}
