// Checks that each hero of "HeroBase" also stands in the other tables that need every hero. No reference leads there,
// so nothing else would reveal a missing row.
#include <gtest/gtest.h>

#include <set>

#include "database/DataReader.h"

namespace {

struct HeroPlace {
  const char *table, *column;
  bool isForHeroines = false;
};

constexpr HeroPlace kPlaces[] = {
    {"AutoChessLib", "HeroId"}, {"CollectFile", "Hero"},  {"CollectHero", "Id"},
    {"CollectTeam", "Hero"},    {"EquipRecommend", "Id"}, {"FlowerFanClub", "FlowerId", true},
    {"GarageKit", "Hero"},      {"HeroBattle", "Id"},     {"HeroRelation", "HeroId"},
    {"LeagueMain", "HeroList"}, {"MainCharacter", "Id"},  {"PlayerHead", "HeroBelong"},
    {"RTPKHeroBase", "Id"},
};

// Returns the hero ids in a column, whose cells hold one id or a list.
std::set<std::string> listNamed(const HeroPlace& place) {
  std::set<std::string> ids;
  for (const auto& [id, row] : DataReader::getDataTable(place.table).entries()) {
    const Value& cell = row[place.column];
    ids.insert(cell.asText());
    for (const Value& item : cell.items()) ids.insert(item.asText());
  }
  return ids;
}

}  // namespace

TEST(Everything, ANewHeroStandsWhereverHisFellowsDo) {
  for (const HeroPlace& place : kPlaces) {
    const std::set<std::string> named = listNamed(place);
    for (const auto& [id, hero] : DataReader::getDataTable("HeroBase").entries()) {
      if (place.isForHeroines && hero["Queen"] != 1) continue;
      EXPECT_TRUE(named.contains(std::string(id)))
          << "no cell of " << place.table << "." << place.column << " names the hero " << id;
    }
  }
}
