// Measures what the heroes' numbers cost in the veteran's game. Run it from the source folder.
#include <benchmark/benchmark.h>

#include "database/DataReader.h"
#include "qel/base/game/QelGame.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "tests/tour/ViewTour.h"
#include "vosk/Injector.h"

namespace {

template <class System>
System& systemOfGame() {
  return *QelGame::getInstance()->getInjector()->getInstance<System>();
}

// Makes a player with twenty heroes of the highest level, star and quality.
Value makeFullGrownPlayer() {
  Value player;
  Value& heroes = player.edit("develop").edit("heroes");
  for (const std::string& id : DataReader::getKeysOfTable("HeroBase")) {
    if (heroes.size() == 20) break;
    const HeroPrototype& prototype = *HeroPrototype::find(id);
    Value& hero = heroes.edit(id) = HeroGrowth::makeHero(prototype);
    hero.set("level", 100).set("star", 7).set("quality", 60).edit("innerAttr").set("page", 7);
    for (const HeroPrototype::Slot& slot : prototype.getSlots())
      hero.edit("skills").edit(slot.slotId).set("level", 5).set("lock", SkillLockState::kUnLock);
    for (const Value& relation : prototype.getConfig()["RelationList"].items())
      hero.edit("relations").edit(relation.text()).set("level", 3).set("lock", RelationLockState::kCanNotDevelop);
  }
  return player;
}

// Works out the strength of a hundred heroes from the player's bare data. The player has twenty, so each is measured
// five times.
void allAttributesOfAHundredHeroes(benchmark::State& state) {
  const Value player = makeFullGrownPlayer();
  for (auto _ : state)
    for (int round = 0; round < 5; ++round) {
      const Strength strength(player);
      for (const HeroStrength& hero : strength.getHeroes()) benchmark::DoNotOptimize(strength.measure(hero));
    }
}
BENCHMARK(allAttributesOfAHundredHeroes)->Unit(benchmark::kMicrosecond);

// Searches for everything that gives the heroes' entry on the home screen a red dot. This is the worst case: everything
// has just changed, and the search goes on after a red dot is found.
void redPointOfTheHomeEntry(benchmark::State& state) {
  const HeroLookups& heroes = systemOfGame<HeroLookups>();
  const HeroRedPoints& dots = systemOfGame<HeroRedPoints>();
  Player& player = *systemOfGame<DevelopSystem>().getPlayer();
  for (auto _ : state) {
    player.clearAttrFlag();
    for (const std::string& id : heroes.getTotalHeroIds()) benchmark::DoNotOptimize(dots.hasRedPointByCompare(id));
    for (const Hero* hero : player.getTeamBook()->activeTeam()->getMemberHeroes())
      for (int tab = 1; tab <= static_cast<int>(StrengthenViewType::kPotential); ++tab)
        benchmark::DoNotOptimize(dots.getRedPointByType(hero->getId(), static_cast<StrengthenViewType>(tab)));
  }
}
BENCHMARK(redPointOfTheHomeEntry)->Unit(benchmark::kMicrosecond);

const EquipSystem& withFullEquipBag() {
  const EquipSystem& equips = systemOfGame<EquipSystem>();
  const std::vector<std::string> ids = DataReader::getKeysOfTable("EquipBase");
  for (size_t i = 0; std::ssize(equips.getEquipBagMap()) < EquipGrowth::getBagSize(); ++i)
    equips.getEquipBag()->sync(
        Value::map({{std::to_string(1001 + i), Value::map({{"id", ids[i % ids.size()]}, {"level", 1 + i % 20}})}}));
  return equips;
}

// Searches for everything that gives the equipment's entry a red dot or an arrow, and goes on after one is found.
void redPointOfTheEquipmentEntry(benchmark::State& state) {
  const EquipSystem& equips = withFullEquipBag();
  for (auto _ : state)
    for (const Hero* hero : systemOfGame<DevelopSystem>().getTeamBook()->activeTeam()->getMemberHeroes())
      for (const int position : HeroEquipType::kAll) {
        benchmark::DoNotOptimize(equips.getSuitableEquipForHero(hero->getId(), position));
        benchmark::DoNotOptimize(equips.hasEquipCanUpStarByPos(hero->getId(), position));
        benchmark::DoNotOptimize(equips.hasEquipCanUpLevelByPos(hero->getId(), position));
      }
}
BENCHMARK(redPointOfTheEquipmentEntry)->Unit(benchmark::kMicrosecond);

void sortedListOfAFullEquipmentBag(benchmark::State& state) {
  const EquipSystem& equips = withFullEquipBag();
  for (auto _ : state)
    benchmark::DoNotOptimize(equips.getBagListInView(EquipSlotBtnType::kAll, EquipSortType::kRarity, "H001"));
}
BENCHMARK(sortedListOfAFullEquipmentBag)->Unit(benchmark::kMicrosecond);

}  // namespace

int main(int count, char** arguments) {
  benchmark::Initialize(&count, arguments);
  ViewTour tour({1136, 640});
  tour.goHome();
  benchmark::RunSpecifiedBenchmarks();
}
