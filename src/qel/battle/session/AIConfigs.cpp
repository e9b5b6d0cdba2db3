/*
 * Reads the settings of the battle's AI from the "BattleAI" table, one entry for each id, with
 * repeated ids giving repeated entries.
 */
#include "qel/battle/session/AIConfigs.h"

#include "database/DataReader.h"

namespace {

AIConfig::TargetMode readTargetMode(std::string_view name) {
  if (name == "RANDOM_ON_START") return AIConfig::kRandomOnStart;
  // A name that isn't known counts as `kNoChange` and raises no error.
  return name == "RANDOM_PER_ACTION" ? AIConfig::kRandomPerAction : AIConfig::kNoChange;
}

}  // namespace

std::vector<AIConfig> genAIConfigs(const Value& ruleIds) {
  std::vector<AIConfig> configs;
  for (const Value& id : ruleIds.items()) {
    const Value& record = DataReader::requireRecordById("BattleAI", id.asText());
    // The reference holds only until the next `emplace_back`, so each entry is filled within its
    // own round.
    AIConfig& config = configs.emplace_back();
    config.targetMode = readTargetMode(record["TargetMode"].text());
    // The number is cast unchecked, so the table has to use the values of `OrderMode`.
    config.skillOrder = static_cast<AIConfig::OrderMode>(record["SkillOrder"].asInt());
    config.uniqueOrder = static_cast<AIConfig::OrderMode>(record["UniqueOrder"].asInt());
    config.energyCost = record["EnergyCost"].asNumber();
    config.interval = record["Interval"].asInt32();
    config.cardRules = record["CardRules"];
    for (const Value& action : record["Actions"].items()) config.actions.add(Name::of(action.text()));
  }
  return configs;
}
