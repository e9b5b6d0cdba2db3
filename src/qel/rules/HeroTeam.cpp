#include "qel/rules/HeroTeam.h"

#include "database/DataReader.h"
#include "foundation/Floor.h"
#include "qel/rules/EnemyHeroPrototype.h"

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

Value makePlayerBattleData(const std::string& playerId, const std::string& name, const std::vector<HeroInTeam>& team) {
  Value formation = Value::list(), substitutes = Value::list(), models = Value::list();
  double combat = 0;
  for (const HeroInTeam& hero : team) {
    Value record = makeHeroRecord(hero);
    combat += record["hp"].asNumber() * 0.1 + record["atk"].asNumber() + record["def"].asNumber();
    if (hero.place > 0) {
      models.add(record["model"]);
      formation.add(Value::map({{"pos", hero.place}, {"fighter", std::move(record)}}));
    } else {
      substitutes.add(std::move(record));
    }
  }
  Value data = Value::map({{"rid", playerId},
                           {"nickname", name},
                           {"prof", Value::map({{"heroGroup", models}})},
                           {"combat", tolerantFloor(combat)},
                           {"forceRefreshChances", 3},
                           {"comboRules", "ALL"},
                           {"autoCombo", 0.5},
                           {"waves", Value::list({Value::map({{"formation", formation}})})}});
  if (!substitutes.empty()) data.set("substitutes", substitutes);
  return data;
}
