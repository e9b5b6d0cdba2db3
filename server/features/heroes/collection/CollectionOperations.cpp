// The album of teams, files and memories, and the board of honours.

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "qel/rules/collection/CollectRules.h"
#include "server/features/heroes/collection/Collection.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/world/Board.h"
#include "server/world/Mail.h"
#include "server/world/Townsfolk.h"

namespace {

// Adds up the stars of the team's heroes, turns the sum into a number of reached steps, and pays
// for the steps not yet taken in one go.
Value rewardTeam(Call& call) {
  const Value& team = call.record("CollectTeam", "teamId");
  int stars = 0;
  for (const Value& heroId : team["Hero"].items())
    stars += call.player.get({"develop", "heroes", heroId.text(), "star"}).asInt32();
  const RecordPath steps{"collection", "teams", team["Id"].text()};
  const int taken = call.player.get(steps).asInt32(), reached = CollectRules::countReachedSteps(team, stars);
  // Comes before the next test so that a finished team is answered with GS_TAKEN_ALREADY. With 3
  // rewards and 3 taken, the next test would fail too, but with GS_NOT_DONE.
  call.require(taken < static_cast<int>(team["Rewards"].size()), GS_TAKEN_ALREADY);
  call.require(taken < reached, GS_NOT_DONE);
  call.player.set(steps, reached);
  Value rewards = Value::list();
  // Steps count from 0: with 1 taken and 3 reached, the loop pays the rewards at 1 and 2, and the
  // record then says 3.
  for (int step = taken; step < reached; ++step) {
    const Value ofStep = Payout::listOf(team["Rewards"][step]["reward"]);
    for (const Value& reward : ofStep.items()) rewards.add(reward);
  }
  return Value::map({{"rewards", Payout::give(call.player, rewards)}});
}

// The hero must be owned and must also stand in the Hero list of at least one CollectFile row.
// Both file operations start with this check.
std::string requireFileHero(Call& call) {
  std::string heroId = Heroes::requireOwned(call);
  call.require(std::ranges::any_of(DataReader::getDataTable("CollectFile").entries(), [&](const Value::Entry& file) {
    return std::ranges::count(file.value["Hero"].items(), heroId, &Value::text) > 0;
  }));
  return heroId;
}

// Opens a file that doesn't exist yet. Once it is there, raising it is the task of
// refreshFileHero.
Value activateFileHero(Call& call) {
  const std::string heroId = requireFileHero(call);
  call.require(!call.player.get({"collection", "files", heroId}), static_cast<int>(RaiseProblem::kDoneAlready));
  Collection::recordInFile(call.player, heroId);
  return {};
}

Value refreshFileHero(Call& call) {
  const std::string heroId = requireFileHero(call);
  const RecordPath place{"collection", "files", heroId};
  // Must be read before recordInFile, which writes to the same place; otherwise there would be
  // nothing to compare with.
  const Value before = call.player.get(place);
  call.require(before.isMap(), GS_NOT_OPEN);
  const auto worthOf = [](const Value& hero) {
    return CollectRules::getFileWorth(hero["star"].asInt32(), hero["quality"].asInt32());
  };
  Collection::recordInFile(call.player, heroId);
  // Compares the merged file with the old one, not the hero with the file. A hero whose star and
  // quality are both no higher leaves the file as it was, so the worth is equal and the request is
  // refused.
  call.require(worthOf(call.player.get(place)) > worthOf(before), static_cast<int>(RaiseProblem::kDoneAlready));
  return {};
}

// Takes a memory from kCanUnlock, set by renewMemories, to kUnlock. The first test separates a
// memory opened earlier from one whose stage point hasn't been passed, so the two get different
// codes.
Value unlockMemory(Call& call) {
  const RecordPath state{"collection", "memories", call.record("CollectMemory", "memoryId")["Id"].text()};
  call.require(call.player.get(state) != CollectLockType::kUnlock, static_cast<int>(RaiseProblem::kDoneAlready));
  call.require(call.player.get(state) == CollectLockType::kCanUnlock, GS_NOT_OPEN);
  call.player.set(state, CollectLockType::kUnlock);
  return {};
}

// Puts the player on the board of honours, which counts the honour props in the collection. This runs before the new
// prop is in the bag, so the prop is counted apart.
void rankHonour(const Deeds::Deed& got) {
  if (!CollectRules::getRoomItems("HONOUR").has(got.subject)) return;
  const auto isHeld = [&](std::string_view itemId) {
    return itemId == got.subject || Inventory::count(got.player, itemId) > 0;
  };
  // The points are worked out anew from the props held and not added to the old score, so getting
  // a second copy of a prop doesn't count it twice.
  Board(got.player.getServer(), RankType::kHonour).set(got.player.getId(), {CollectRules::getHonourPoints(isHeld)});
}

// Townsfolk don't read the collection, so they need no entries in it.
void welcomeNewHeroes(Record& player) {
  if (!Townsfolk::isOne(player.getId())) Collection::welcomeHeroes(player);
}

// The materials go out by mail, so nothing is put into the bag here.
void sendFirstMaterials(Record& player) {
  Mail::send(player.getServer(), player.getId(), {.configId = "CollectWelcome", .rewards = "Collect_Welcome"});
}

}  // namespace

// The two handlers of Players::kChanged listen to "develop" and "stages" but write under
// "collection", so their own writes aren't changes that they listen to.
extern const Operations kCollectionOperations = Operations()
                                                    .on(Players::kChanged, "develop", welcomeNewHeroes)
                                                    .on(Players::kChanged, "stages", Collection::renewMemories)
                                                    .on(Players::kOpened, "Collect_System", sendFirstMaterials)
                                                    .on(Deeds::kNoted, Deeds::kItemGot, rankHonour)
                                                    .lockedBy("Collect_System")
                                                    .on(11601, Heroes::rank)
                                                    .on(11607, unlockMemory)
                                                    .lockedBy("Collect_Collection")
                                                    .on(11602, rewardTeam)
                                                    .lockedBy("Collect_File")
                                                    .on(11605, activateFileHero)
                                                    .on(11606, refreshFileHero);
