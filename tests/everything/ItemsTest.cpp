// Checks that everything a player can own comes from somewhere and is of use. To find out, it looks for the item's id
// in the tables and in the code.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "qel/rules/recruit/DrawRules.h"
#include "tests/everything/AllTables.h"

namespace {

using Ids = std::set<std::string, std::less<>>;

bool hasAny(std::string_view text, std::initializer_list<std::string_view> words) {
  return std::ranges::any_of(words, [&](std::string_view word) { return text.find(word) != text.npos; });
}

Ids listCodes(const Value& rewards) {
  Ids codes;
  for (const Value& reward : rewards.items()) codes.emplace(reward["code"].text());
  return codes;
}

Ids listDrawn() {
  Ids drawn;
  for (const auto& [id, row] : DataReader::getDataTable("DrawCardContent").entries())
    drawn.merge(listCodes(DrawRules::listPrizes(row)));
  return drawn;
}

// Finds the ids of all items that players are given, and of those that are taken from them. The name of a column, or of
// a key inside a cell, says which of the two happens to the ids below it. What a player begins with and what the
// veteran was handed doesn't count as a source.
class ItemMentions {
 public:
  Ids given = listDrawn(), taken;

  ItemMentions() {
    visitAllCells([this](const TableCell& cell) {
      if (cell.table == "DataFile" || cell.table == "Text_EN" || cell.column == "Id") return;
      const bool isByRow = cell.table == "ConfigValue", isOfItem = cell.table == "Item" || cell.table == "Reward";
      read(cell.value, findIds(isByRow ? cell.id : isOfItem ? cell.table + cell.column : cell.column, nullptr));
    });
    for (const char* folder : {"server", "src/qel/rules"})
      for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.is_regular_file() && !hasAny(file.path().string(), {"Share", "Veteran", "console"}))
          readCode(file.path());
  }

 private:
  Ids* findIds(std::string_view name, Ids* otherwise) {
    if (hasAny(name, {"ScoreCost", "MemberFrame"})) return &given;
    // The pageant's badges are only there to be shown, which counts as a use.
    if (hasAny(name, {"BadgeShow"})) return &taken;
    if (hasAny(name, {"Show"})) return nullptr;
    if (hasAny(name, {"Cost", "Consume", "Price", "Coupon", "ItemId", "EnergyItem", "exchangeItem", "hummerId", "seed",
                      "StarFragment", "StoneID", "Thanksgiving_Item", "ticketId"}))
      return &taken;
    if (hasAny(name, {"Reward", "Drop", "Target", "Decompose", "Output", "Resources", "daily"})) return &given;
    return otherwise;
  }

  void read(const Value& value, Ids* ids) {
    if (ids && !value.text().empty()) ids->emplace(value.text());
    for (const Value& item : value.items()) read(item, ids);
    for (const auto& [key, inner] : value.entries()) {
      if (ids) ids->emplace(key);
      read(inner, findIds(key, ids));
    }
  }

  // Counts the quoted words in a file as ids. A line that doesn't clearly give or take may do either, so its words
  // count as both.
  void readCode(const std::filesystem::path& path) {
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
      std::istringstream words(line);
      for (std::string word; std::getline(words, word, '"');) {
        if (!hasAny(line, {"::take(", "::charge("})) given.insert(word);
        if (!hasAny(line, {"::give(", "::one("})) taken.insert(word);
      }
    }
  }
};

// Kinds of items (`SubType`) that players are given, though nothing names the items' ids.
const Ids kGivenByKind = {
    "CHESS_CARD",  // cards that a won run of auto chess gives
    "PRIVILEGE",   // a picture of something that was bought
};
// Kinds of items (`SubType`) that are of use, though nothing names the items' ids.
const Ids kUsedByKind = {
    "BLESSING",    // words for a blessing
    "Fake",        // only counted: gems, scores, experience
    "FLOWERSHOW",  // presents for the pageant's heroines
    "GOLD_ITEM",   // can be sold
    "PRIVILEGE",   // works without being used
    "ROLL",        // badges for equipment
};

bool isUsedByKind(const Value& item) {
  // `BagUseType::kUse`: players use the item in their bag.
  return item["UseType"] == 2 || item["Skill"].isOn() || kUsedByKind.contains(item["SubType"].text());
}

// Returns what a shop sells, with what the boxes among its goods hold.
Ids listGoodsOf(const Value& shopId) {
  Ids sold;
  for (const auto& [id, goods] : DataReader::getDataTable("ShopGoods").entries())
    if (goods["Shop"] == shopId) sold.merge(listCodes(goods["Reward"]));
  for (const std::string& box : Ids(sold))
    for (const Value& rewardId : DataReader::getRecordById("Item", box)["Reward"].items())
      sold.merge(listCodes(DataReader::getRecordById("Reward", rewardId.asText())["Content"]));
  return sold;
}

// Returns what is dropped at the stage points whose ids begin with `start`.
Ids listDropsAt(std::string_view start) {
  Ids dropped;
  for (const auto& [id, drop] : DataReader::getDataTable("Drop").entries())
    if (drop["Where"].text().starts_with(start))
      dropped.merge(listCodes(DataReader::getRecordById("Reward", drop["Reward"].asText())["Content"]));
  return dropped;
}

}  // namespace

TEST(Everything, EveryItemHasASourceAndAUse) {
  const ItemMentions mentions;
  for (const auto& [id, item] : DataReader::getDataTable("Item").entries()) {
    EXPECT_TRUE(mentions.given.contains(id) || kGivenByKind.contains(item["SubType"].text())) << id << " has no source";
    EXPECT_TRUE(mentions.taken.contains(id) || isUsedByKind(item)) << id << " has no use";
  }
  for (const char* table : {"EquipBase", "NewSignetPiece", "Skin"})
    for (const std::string& id : DataReader::getKeysOfTable(table))
      EXPECT_TRUE(mentions.given.contains(id)) << id << " has no source";
  for (const auto& [id, frame] : DataReader::getDataTable("Frame").entries())
    EXPECT_TRUE(frame["UnlockReward"] == 0 || mentions.given.contains(id)) << id << " has no source";
}

// Only the shops, and the sources of hero fragments, are checked.
TEST(Everything, TheSourcesThatThePlayerIsToldAreTrue) {
  std::map<std::string, Ids, std::less<>> gives = {
      {"Source_Elite", listDropsAt("EM")}, {"Source_Recruit", listDrawn()}, {"Source_Stage", listDropsAt("M")}};
  Ids sold;
  for (const auto& [id, source] : DataReader::getDataTable("ItemSource").entries())
    if (source["Shop"].isOn()) sold.merge(Ids(gives[id] = listGoodsOf(source["Shop"])));

  for (const auto& [id, item] : DataReader::getDataTable("Item").entries()) {
    // The column `Resource` needn't name shops: the game itself finds those that sell the item.
    EXPECT_TRUE(!item["Resource"].empty() || sold.contains(id) || item["SubType"] == "Fake")
        << id << " has no source in its column `Resource`, and no shop sells it";
    for (const Value& source : item["Resource"].items()) {
      const auto given = gives.find(source.text());
      if (given == gives.end() || (item["SubType"] != "HERO_F" && !source.text().starts_with("Source_Shop"))) continue;
      EXPECT_TRUE(given->second.contains(id))
          << id << " names the source " << source.text() << ", which doesn't give it";
    }
  }
}
