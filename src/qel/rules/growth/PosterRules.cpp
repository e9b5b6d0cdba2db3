/*
 * Gathers a hero's models from its own record, its awakening and its skins, and marks from the
 * player's data which of them are owned.
 */
#include "qel/rules/growth/PosterRules.h"

#include "database/DataReader.h"

std::vector<PosterRules::Look> PosterRules::listLooks(const Value& player, std::string_view heroId) {
  const Value& hero = DataReader::requireRecordById("HeroBase", heroId);
  std::vector<Look> looks{{hero["BattleModel"].asText(), "Poster_LookDefault", true}};
  // A hero without an awakening record gets no such look; otherwise it is listed even while the
  // player lacks it.
  if (const Value& awakening = DataReader::getRecordById("HeroAwake", hero["Awake"]))
    looks.push_back(
        {awakening["Model"].asText(), "Poster_LookAwake", player["develop"]["heroes"][heroId]["awakeLevel"].isOn()});
  for (const Value& id : hero["HeroSkin"].items()) {
    const Value& skin = DataReader::requireRecordById("Skin", id);
    looks.push_back({skin["BattleModel"].asText(), skin["Name"].asText(), player["skins"][id.text()]["state"].isOn()});
  }
  return looks;
}
