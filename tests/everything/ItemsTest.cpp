// Whatever a player can own comes from somewhere and is good for something. This goes by who names it, and where.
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

// The name of a column, or of a key inside a cell, tells what happens to the ids below it. What a player begins with
// and what the veteran was handed is no source.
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
    // The pageant's badges are there to be shown.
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

  // A line that doesn't plainly do the one may do either.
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

// What these kinds come from or are good for goes by their `SubType`, not by their ids.
const Ids kGivenByKind = {
    "CHESS_CARD",  // the cards of a won run
    "PRIVILEGE",   // only pictures what was bought
};
const Ids kUsedByKind = {
    "BLESSING",    // words for a blessing
    "Fake",        // only counted: gems, scores, experience
    "FLOWERSHOW",  // presents for the pageant's heroines
    "GOLD_ITEM",   // sold
    "PRIVILEGE",   // in force by itself
    "ROLL",        // badges for equipment
};

bool isUsedByKind(const Value& item) {
  // 2: the bag uses it up.
  return item["UseType"] == 2 || item["Skill"].isOn() || kUsedByKind.contains(item["SubType"].text());
}

// With what lies in the boxes among them.
Ids listGoodsOf(const Value& shopId) {
  Ids sold;
  for (const auto& [id, goods] : DataReader::getDataTable("ShopGoods").entries())
    if (goods["Shop"] == shopId) sold.merge(listCodes(goods["Reward"]));
  for (const std::string& box : Ids(sold))
    for (const Value& rewardId : DataReader::getRecordById("Item", box)["Reward"].items())
      sold.merge(listCodes(DataReader::getRecordById("Reward", rewardId.asText())["Content"]));
  return sold;
}

// On the points whose ids begin so.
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

// Checked for the shops, and for all that gives fragments.
TEST(Everything, TheSourcesThatThePlayerIsToldAreTrue) {
  std::map<std::string, Ids, std::less<>> gives = {
      {"Source_Elite", listDropsAt("EM")}, {"Source_Recruit", listDrawn()}, {"Source_Stage", listDropsAt("M")}};
  Ids sold;
  for (const auto& [id, source] : DataReader::getDataTable("ItemSource").entries())
    if (source["Shop"].isOn()) sold.merge(Ids(gives[id] = listGoodsOf(source["Shop"])));

  for (const auto& [id, item] : DataReader::getDataTable("Item").entries()) {
    // The shops that sell it are listed by themselves.
    EXPECT_TRUE(!item["Resource"].empty() || sold.contains(id) || item["SubType"] == "Fake")
        << id << " names no source";
    for (const Value& source : item["Resource"].items()) {
      const auto given = gives.find(source.text());
      if (given == gives.end() || (item["SubType"] != "HERO_F" && !source.text().starts_with("Source_Shop"))) continue;
      EXPECT_TRUE(given->second.contains(id)) << source.text() << " doesn't give " << id;
    }
  }
}
