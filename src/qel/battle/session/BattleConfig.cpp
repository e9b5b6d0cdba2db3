/*
 * Joins one record of the table "BattleConfig" with what a stage says, and answers from the two
 * what rules a battle has. `makeSetup` gathers the answers that both sides share, while a player's
 * builder asks for energy, combos, capacity and recommended combat power by itself.
 * `buildSkillData` also serves the environments, which `makeSetup` hands this object to. Nothing
 * changes after construction, so the calls can come in any order.
 */
#include "qel/battle/session/BattleConfig.h"

#include "database/DataReader.h"
#include "qel/battle/session/EnvironmentPrototype.h"
#include "qel/rules/heroes/SkillRules.h"

BattleConfig::BattleConfig(const std::string& recordId, BattleStageInfo stage)
    : _record(DataReader::requireRecordById("BattleConfig", recordId)), _stage(std::move(stage)) {}

int BattleConfig::readFieldCapacity(const std::string& matrixId) {
  return DataReader::getDataByNameIdAndKey("BattleMatrix", matrixId, "BattleField").asInt32(kBFCapacity6);
}

std::string BattleConfig::getBattleMode() const {
  const std::string mode = _record["Mode"].asText();
  return mode.empty() ? "Preemptive" : mode;
}

// Both sides get the same number, as the role isn't looked at. The stage's field capacity stands
// in if the record gives no number.
int BattleConfig::getFightersCapacity(Side) const { return _record["FightersCapacity"].asInt32(_stage.fieldCapacity); }

std::optional<double> BattleConfig::getRecommendCombat() const {
  // The stage goes before the record. With neither, the result is empty, which
  // `HumanPlayerBuilder` turns into 0.
  if (_stage.recommendCombat > 0) return _stage.recommendCombat;
  const Value& combat = _record["RecommendCombat"];
  return combat.isOn() ? std::optional(combat.asNumber()) : std::nullopt;
}

EnergyFactor BattleConfig::calcEnergyInfo(Side role, const Value& energyInfo) const {
  auto energy = fromValue<EnergyFactor>(_record[role == kBattleSideA ? "StageEnergy" : "StageEnemyEnergy"]);
  // `base` counts steps of `baseGrow`: with a base of 1000 and a growth of 50, a `base` of 4 gives
  // 1200. `speedRate` is a share: 0.1 makes the speed 1.1 times as high. A missing key leaves its
  // value as the record has it.
  if (energyInfo.has("base")) energy.base += energyInfo["base"].asNumber() * energy.baseGrow;
  if (energyInfo.has("speedRate")) energy.speed *= 1 + energyInfo["speedRate"].asNumber();
  return energy;
}

std::array<double, 4> BattleConfig::getComboBonus() const {
  PlayerData defaults;
  // A list of any other length is ignored as a whole, and the defaults of `PlayerData` hold. So
  // the four values are never a mix of both.
  if (const Value& bonus = _record["ComboBonus"]; bonus.size() == 4)
    for (size_t i = 0; i < 4; ++i) defaults.comboBonus[i] = bonus[i].asNumber();
  return defaults.comboBonus;
}

std::vector<ComboEffectRule> BattleConfig::buildComboRules(const Value& rules) const {
  std::vector<std::string> ids;
  if (rules.text() == "ALL") ids = DataReader::getKeysOfTable("SkillComboEffect");
  for (const Value& id : rules.items()) ids.push_back(id.asText());

  std::vector<ComboEffectRule> result;
  // The rules keep the order of the ids, and an id that is listed twice makes two rules.
  for (const std::string& id : ids) {
    const Value& record = DataReader::getRecordById("SkillComboEffect", id);
    if (record.isNothing()) continue;
    ComboEffectRule& rule = result.emplace_back();
    rule.id = id;
    rule.sequence = fromValue<std::vector<int>>(record["Sequence"]);
    rule.skill = {.id = Name::of(id), .proto = Name::of(record["Proto"].text())};
    for (const Value::Entry& setting : record["Args"].entries()) rule.skill.args[setting.key] = setting.value;
    rule.info = Value::map({{"wordPic", record["WordPic"]},
                            {"name", record["Name"]},
                            {"line", record["Line"]},
                            {"offset", record["Offset"]},
                            {"achieveName", record["AchieveName"]}});
  }
  return result;
}

BattleConfig::SpawnCD BattleConfig::getSpawnCD() const {
  const Value& cd = _record["SpawnCD"];
  return {cd["firstCd"].asInt32(), cd["cd"].asInt32()};
}

SkillData BattleConfig::buildSkillData(const Value& reference) const {
  const std::string id = reference["id"].asText();
  const Value& record = DataReader::requireRecordById("BattleSkill", id);
  SkillData skill{.id = Name::of(id), .proto = Name::of(record["Proto"].text())};
  skill.level = reference["level"].asInt32(1);
  // The arguments depend on the level, so the level must be settled first. It is 1 if the
  // reference doesn't give one.
  const Value args = SkillRules::getBattleArgs(id, skill.level);
  for (const Value::Entry& setting : args.entries()) skill.args[setting.key] = setting.value;
  skill.cost = record["Cost"].asInt32();
  skill.feature = Name::of(record["Feature"].text());
  skill.weight = record["Weight"].asNumber(1);
  return skill;
}

BattleSetup BattleConfig::makeSetup(uint64_t logicSeed) const {
  BattleSetup setup;
  setup.mode = getBattleMode();
  setup.logicSeed = logicSeed;
  setup.fieldCapacity = _stage.fieldCapacity;
  setup.timeLimit = getTimeLimitation();
  setup.constants = fromValue<BattleConstants>(_record["Constants"]);
  for (const Value& rule : _stage.resultJudgeRules.items()) setup.judgeRules.push_back(rule);
  // Each environment asks this configuration for its skills. An id without a record of its own, or
  // with a skill that has none, throws and so stops the whole setup.
  for (const Value& id : _stage.environments.items())
    setup.environments.push_back(EnvironmentPrototype(id.asText()).getEnvironmentData(*this));
  return setup;
}
