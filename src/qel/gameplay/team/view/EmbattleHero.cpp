/*
 * Looks up a line-up hero's config and model, and builds the entry for a lent hero.
 */
#include "qel/gameplay/team/view/EmbattleHero.h"

#include "qel/base/config/ConfigReader.h"

const Value& EmbattleHero::getConfig() const { return ConfigReader::getRecordById("HeroBase", icon["id"].asText()); }

std::string EmbattleHero::getModelId() const {
  // A `modelId` in the icon data wins over the config's model.
  return (icon["modelId"].isOn() ? icon["modelId"] : getConfig()["BattleModel"]).asText();
}

EmbattleHero describeLentHero(const Value& record) {
  return {.id = record["id"].asText(), .icon = record, .combat = record["combat"].asInt(), .isLent = true};
}
