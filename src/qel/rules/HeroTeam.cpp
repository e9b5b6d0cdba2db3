#include "qel/rules/HeroTeam.h"

#include "database/DataReader.h"
#include "foundation/Floor.h"
#include "qel/rules/EnemyHeroPrototype.h"

namespace {

// Returns the souls that the loading screen shows for the first wave, or `Value()` if none of its fighters has one.
Value listSoulInfos(const std::vector<FighterInTeam>& fighters) {
  Value infos = Value::list();
  bool hasSouls = false;
  for (const auto& [fighter, place, wave] : fighters) {
    if (place == 0 || wave != 1) continue;
    hasSouls |= fighter.has("souls");
    infos.add(Value::map({{"pos", place}, {"hero", fighter["model"]}, {"souls", fighter["souls"]}}));
  }
  return hasSouls ? infos : Value();
}

}  // namespace

Value makeHeroRecord(const HeroInTeam& hero) {
  Value record = EnemyHeroPrototype(hero.heroId, "HeroBattle").getEnemyData();
  const Value& growth = DataReader::getConfigValue("Fight_HeroGrowth");
  const double factor =
      (1 + (hero.level - 1.0) * growth["level"].asNumber()) * (1 + (hero.star - 1.0) * growth["star"].asNumber());
  for (const char* field : {"hp", "hpMax", "atk", "def"})
    record.set(field, tolerantFloor(record[field].asNumber() * factor));
  record.set("level", hero.level);
  record.set("star", hero.star);
  return record;
}

std::vector<FighterInTeam> listFighters(const Value& battleData) {
  std::vector<FighterInTeam> fighters;
  int wave = 0;
  for (const Value& record : battleData["waves"].items()) {
    ++wave;
    for (const Value& member : record["formation"].items()) {
      const int place = member["pos"].asInt32();
      fighters.push_back({member["fighter"], place > 0 ? place : -1, wave});
    }
  }
  for (const Value& fighter : battleData["substitutes"].items()) fighters.push_back({fighter});
  return fighters;
}

void setFighters(Value& battleData, const std::vector<FighterInTeam>& fighters) {
  const Value emptyWave = Value::map({{"formation", Value::list()}});
  Value waves = Value::list({emptyWave}), substitutes = Value::list();
  for (const auto& [fighter, place, wave] : fighters) {
    if (place == 0) {
      substitutes.add(fighter);
      continue;
    }
    while (std::cmp_less(waves.size(), wave)) waves.add(emptyWave);
    waves.edit(static_cast<size_t>(wave - 1)).edit("formation").add(Value::map({{"pos", place}, {"fighter", fighter}}));
  }
  battleData.set("waves", waves);
  if (substitutes.empty())
    battleData.erase("substitutes");
  else
    battleData.set("substitutes", substitutes);
}

Value assembleBattleData(const std::string& playerId, const std::string& name,
                         const std::vector<FighterInTeam>& fighters, int64_t combat) {
  Value models = Value::list();
  for (const auto& [fighter, place, wave] : fighters)
    if (place > 0 && wave == 1) models.add(fighter["model"]);
  Value data = Value::map({{"rid", playerId},
                           {"nickname", name},
                           {"prof", Value::map({{"heroGroup", models}})},
                           {"combat", combat},
                           {"forceRefreshChances", 3},
                           {"comboRules", "ALL"},
                           {"autoCombo", 0.5}});
  if (Value souls = listSoulInfos(fighters); !souls.empty()) data.edit("prof").set("soulInfos", std::move(souls));
  setFighters(data, fighters);
  return data;
}

Value makePlayerBattleData(const std::string& playerId, const std::string& name, const std::vector<HeroInTeam>& team) {
  std::vector<FighterInTeam> fighters;
  double combat = 0;
  for (const HeroInTeam& hero : team) {
    const Value& record = fighters.emplace_back(FighterInTeam{makeHeroRecord(hero), hero.place}).fighter;
    combat += record["hp"].asNumber() * 0.1 + record["atk"].asNumber() + record["def"].asNumber();
  }
  return assembleBattleData(playerId, name, fighters, static_cast<int64_t>(tolerantFloor(combat)));
}
