// What the veteran and the townsfolk have collected.

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "qel/rules/collection/CollectRules.h"
#include "server/core/GameServer.h"
#include "server/features/heroes/collection/Collection.h"
#include "server/player/Conditions.h"
#include "server/player/Inventory.h"
#include "server/player/Shares.h"
#include "server/world/Board.h"
#include "server/world/Townsfolk.h"

namespace {

// The order counts. Stories are renewed after the foods, because they depend on the favour that
// the foods give, and the values in "set" come last, so they win over what the earlier steps
// wrote.
void dealVeteranCollection(Record& veteran) {
  const Value& share = DataReader::requireDataByNameIdAndKey("DataFile", "server/veteranCollection", "Content");
  for (const auto& [itemId, count] : share["items"].entries()) Inventory::give(veteran, itemId, count.asInt());
  for (const auto& [heroId, count] : share["foods"].entries()) {
    Collection::serveFoods(veteran, heroId, count.asInt32());
    Collection::renewStories(veteran, heroId);
  }
  for (const Value& heroId : share["filed"].items()) Collection::recordInFile(veteran, heroId.text());
  // The paths in the share are relative: "teams.7" is written to "collection.teams.7".
  for (const auto& [path, value] : share["set"].entries()) veteran.set("collection." + path, value);
}

// Returns the honour props that a townsman has. They depend on id and level alone, so the board can be filled without
// reading any record.
std::vector<std::string> drawHonourProps(const std::string& rid, int level) {
  constexpr int kLevelsBefore = 20, kLevelsForAll = 80;
  Random random = Townsfolk::getRandom(rid, "honours");
  std::vector<std::string> itemIds;
  // Draws once for each prop, in table order, so a change to the table can change who has what. A
  // prop needs level 20 plus its draw: at level 70, the props with a draw of up to 50 are held. A
  // higher level keeps the same draws and so only adds props.
  for (const auto& [id, item] : CollectRules::getRoomItems("HONOUR").entries())
    if (level >= kLevelsBefore + random.random(0, kLevelsForAll + kLevelsBefore)) itemIds.push_back(id);
  return itemIds;
}

void dealTownsmanCollection(Record& townsman, int level) {
  constexpr int kLevelsForAFood = 8;
  if (!Conditions::isUnlocked(townsman, "Collect_File")) return;
  const Value heroes = townsman.get("develop.heroes");
  for (const auto& [heroId, hero] : heroes.entries()) {
    // Whole division: level 50 gives 6 foods, and a level below 8 gives none.
    Collection::serveFoods(townsman, heroId, level / kLevelsForAFood);
    Collection::recordInFile(townsman, heroId);
  }
  // Uses the same draw as fillHonourBoard, so the bag holds the props that the board scores.
  for (const std::string& itemId : drawHonourProps(townsman.getId(), level)) Inventory::give(townsman, itemId, 1);
}

void fillHonourBoard(Board& board) {
  if (!board.needsFilling()) return;
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll()) {
    const std::vector<std::string> props = drawHonourProps(townsman.rid, townsman.level);
    const auto isHeld = [&](std::string_view itemId) { return std::ranges::count(props, itemId) > 0; };
    // A townsman without props gets no place on the board, rather than one with zero points.
    if (!props.empty()) board.set(townsman.rid, {CollectRules::getHonourPoints(isHeld)});
  }
}

}  // namespace

extern const Operations kCollectionShareOperations =
    Operations()
        .on(Shares::kVeteran, "collection", Shares::kGrowth, dealVeteranCollection)
        .on(Shares::kTownsfolk, "collection", Shares::kGrowth, dealTownsmanCollection)
        .on(Board::kFill, RankType::kHonour, fillHonourBoard);
