// The heroes and main teams of the veteran and the townsfolk.

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/rules/strength/Strength.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Inventory.h"
#include "server/player/Shares.h"
#include "server/world/Townsfolk.h"

namespace {

void fieldTheStrongest(Record& player) {
  const std::vector<std::string> heroIds = Strength(player.getData()).getHeroIdsByCombat();
  player.set({"teamBook", TeamType::kMain}, TeamRules::lineUp(heroIds, TeamRules::getLimits(TeamType::kMain).value()));
}

// Returns the heroes whom a townsman of that level may own. Higher levels bring rarer heroes.
std::vector<std::string> listHeroesWithinReach(int level) {
  const int rarest = 12 + level / 15;
  std::vector<std::string> ids;
  for (const auto& [id, hero] : DataReader::getDataTable("HeroBase").entries())
    if (hero["Rarity"].asInt() <= rarest) ids.push_back(id);
  return ids;
}

void dealTownsmanHeroes(Record& townsman, int level) {
  const bool isWeakest = level == Townsfolk::kLowestLevel;
  std::vector<std::string> ids = listHeroesWithinReach(level);
  const int64_t count = std::min<int64_t>(isWeakest ? 2 : std::min(level / 2, 6 + level / 10), std::ssize(ids));
  Random random = Townsfolk::getRandom(townsman.getId(), "heroes");
  townsman.erase("develop.heroes");
  for (int64_t i = 0; i < count; ++i) {
    std::swap(ids[i], ids[random.random(i, std::ssize(ids) - 1)]);
    Heroes::raiseTo(townsman, ids[i], isWeakest ? 1 : level - static_cast<int>(random.random(0, level / 10)),
                    level / 25);
  }
  fieldTheStrongest(townsman);
}

// Gives the townsman as many heroes as a person of that level has, at most those for the three teams of the club arena.
// The main team stays as it is.
void dealTownsmanReserve(Record& townsman, int level) {
  constexpr size_t kThreeTeams = 24;
  const size_t wanted = std::min(static_cast<size_t>(level / 2), kThreeTeams);
  Random random = Townsfolk::getRandom(townsman.getId(), "reserve");
  std::vector<std::string> ids = listHeroesWithinReach(level);
  Lots::shuffle(ids, random);
  for (const std::string& id : ids) {
    if (townsman["develop"]["heroes"].size() >= wanted) return;
    if (!Heroes::owns(townsman, id))
      Heroes::raiseTo(townsman, id, level - static_cast<int>(random.random(level / 10, level / 3)), level / 25);
  }
}

// Some of the veteran's heroes are nearly at the veteran's level and some far behind, so that every tab has something
// to do.
void dealVeteranHeroes(Record& veteran) {
  const Value& share = DataReader::requireDataByNameIdAndKey("DataFile", "server/veteranHeroes", "Content");
  for (const auto& [id, hero] : share["heroes"].entries())
    if (veteran.get({"develop", "heroes", id, "level"}).asInt() < hero["level"].asInt())
      Heroes::raiseTo(veteran, id, hero["level"].asInt32(), hero["moreStars"].asInt32());
  for (const auto& [itemId, count] : share["items"].entries()) Inventory::give(veteran, itemId, count.asInt());
  for (const Value& skinId : share["skins"].items()) veteran.set({"skins", skinId.text(), "state"}, 1);
  fieldTheStrongest(veteran);
}

}  // namespace

extern const Operations kHeroShareOperations =
    Operations()
        .on(Shares::kTownsfolk, "heroes", Shares::kHeroes, dealTownsmanHeroes)
        .on(Shares::kTownsfolk, "reserve", Shares::kCompany, dealTownsmanReserve)
        .on(Shares::kVeteran, "heroes", Shares::kHeroes, dealVeteranHeroes);
