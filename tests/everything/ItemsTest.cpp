#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <set>

#include "database/DataReader.h"
#include "foundation/Json.h"

// Every item comes from somewhere and is good for something. This goes by who names it, and where.
namespace {

struct ItemMentions {
  std::string giving, taking;

  ItemMentions() {
    for (const auto& file : std::filesystem::directory_iterator("data/tables")) {
      const std::string name = file.path().filename();
      if (const std::string table = name.substr(0, name.find('.')); _tables.insert(table).second) readTable(table);
    }
    giving += writeJson(DataReader::getRecordById("DataFile", "server/newPlayer/bag"));
    for (const char* folder : {"server", "src/qel/rules"})
      for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.is_regular_file()) readCode(file.path());
  }

 private:
  static bool hasAny(std::string_view text, std::initializer_list<std::string_view> words) {
    return std::ranges::any_of(words, [&](std::string_view word) { return text.find(word) != text.npos; });
  }

  void readTable(const std::string& table) {
    for (const auto& [id, row] : DataReader::getDataTable(table).entries())
      for (const auto& [column, cell] : row.entries()) {
        if (table == "Item") {
          if (column == "TargetId") giving += writeJson(cell);
          continue;
        }
        if (table == "Activity" && cell.has("dailyTickets")) giving += writeJson(cell["dailyTickets"]);
        const bool gives = hasAny(table + id + column, {"Reward", "Goods", "Drop", "Decompose"}) || table == "Count" ||
                           table == "AutoChessLib";
        const bool takes = hasAny(column, {"Cost", "Price", "Ticket"});
        (gives && !takes ? giving : taking) += writeJson(cell);
      }
  }

  // A line that doesn't plainly do the one may do either.
  void readCode(const std::filesystem::path& path) {
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
      if (!hasAny(line, {"::take(", "::charge("})) giving += line;
      if (!hasAny(line, {"::give(", "::one("})) taking += line;
    }
  }

  std::set<std::string> _tables;
};

}  // namespace

TEST(Everything, EveryItemHasASourceAndAUse) {
  const ItemMentions mentions;
  std::string withoutSource, withoutUse;
  for (const auto& [id, item] : DataReader::getDataTable("Item").entries()) {
    auto isNamed = [](const std::string& text, const std::string& word) {
      return text.find('"' + word + '"') != text.npos;
    };
    const std::string kind = item["SubType"].asText();
    // A privilege is bought, and its item only pictures it.
    if (kind != "PRIVILEGE" && !isNamed(mentions.giving, id)) withoutSource += ' ' + id;
    // A hero's experience goes straight to him, never into the bag.
    const bool isOfUseByItself = item["UseType"] == 2 || item["Skill"].isOn() || id == "IR_HeroExp";
    if (!isOfUseByItself && !isNamed(mentions.taking, id) && (kind.empty() || !isNamed(mentions.taking, kind)))
      withoutUse += ' ' + id;
  }
  EXPECT_EQ(withoutSource, "");
  EXPECT_EQ(withoutUse, "");
}
