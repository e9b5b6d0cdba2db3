/*
 * Builds the hero descriptions that embattle screens show for lent heroes and rivals, and looks up
 * a hero's config and battle model.
 */
#include "qel/gameplay/heroes/team/view/EmbattleHero.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/player/playerInfo/model/PlayerInfoRecords.h"

// Goes by the icon's id, because a lent hero's `id` may not exist in "HeroBase".
const Value& EmbattleHero::getConfig() const { return ConfigReader::getRecordById("HeroBase", icon["id"].asText()); }

std::string EmbattleHero::getModelId() const {
  // A model in the icon data wins over the config's `BattleModel`.
  return (icon["modelId"].isOn() ? icon["modelId"] : getConfig()["BattleModel"]).asText();
}

EmbattleHero describeLentHero(const Value& record) {
  return {.id = record["id"].asText(), .icon = record, .combat = record["combat"].asInt(), .isLent = true};
}

std::vector<EmbattleHero> describeRivalHeroes(const PlayerInfoTeamRecord& record) {
  std::vector<EmbattleHero> heroes;
  // The map's key becomes the line-up id, and the hero's own id goes into the icon. Combat isn't
  // filled in and stays 0.
  for (const auto& [id, hero] : record.getHeros())
    heroes.push_back({.id = id,
                      .icon = Value::map({{"id", hero.getHeroId()},
                                          {"modelId", hero.getModelId()},
                                          {"level", hero.getLevel()},
                                          {"star", hero.getStar()},
                                          {"quality", hero.getQuality()},
                                          {"page", hero.getPage()},
                                          {"innerAttrFull", hero.getInnerAttrFull()}})});
  return heroes;
}
