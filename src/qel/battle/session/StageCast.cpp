/*
 * Applies a point's row of the cast table in two stages: `changeRules` alters the stage
 * information before the battle config exists, and `dealParts` later alters the enemies of a
 * finished formation. Dealing sorts the enemies by place, adds copies if parts are left over, and
 * then gives each enemy the part with the same index. Without a row, both methods leave their
 * input as it is.
 */
#include "qel/battle/session/StageCast.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/battle/session/RobotPlayerBuilder.h"

namespace {

// Gives the enemy the part's figure, skills and rage. The enemy keeps its own health, attributes and boss tag.
void playAs(FighterData& enemy, FighterData part) {
  constexpr Name kSpared = StageCast::kSparedByExecutions;
  // The tag has to move to the part first, because assigning the figure replaces the enemy's tags.
  if (std::ranges::count(enemy.tags, kSpared)) part.tags.push_back(kSpared);
  static_cast<Figure&>(enemy) = part;
  enemy.skills = std::move(part.skills);
  enemy.aiRules = part.aiRules;
  enemy.rp = part.rp;
  enemy.rageRules = part.rageRules;
}

}  // namespace

StageCast StageCast::ofPoint(const std::string& pointId) {
  return StageCast(DataReader::getRecordById("StageCast", pointId));
}

BattleStageInfo StageCast::changeRules(BattleStageInfo stage) const {
  // Environments are added after the stage's own, whereas victory conditions and the time limit
  // replace them.
  if (!_record["Environment"].empty()) {
    Value environments = Value::list();
    for (const Value& ids : {stage.environments, _record["Environment"]})
      for (const Value& id : ids.items()) environments.add(id);
    stage.environments = environments;
  }
  if (!_record["VictoryConditions"].empty()) stage.resultJudgeRules = _record["VictoryConditions"];
  if (_record["TimeLimit"].isOn()) stage.timeLimit = _record["TimeLimit"].asNumber();
  return stage;
}

void StageCast::fillUp(std::vector<FormationEntry>& wave, int fieldCapacity) const {
  if (wave.empty()) return;
  // This must be a copy, since adding to the vector below may move its elements.
  const FighterData last = std::ranges::max_element(wave, {}, &FormationEntry::pos)->fighter;
  // With four parts, enemies at 1 and 3 and six places, copies of the enemy at 3 go to 2 and 4,
  // and their ids end in "+2" and "+4". They stand at the end of the vector, so the original
  // enemies get the first parts.
  for (int place = 1; place <= fieldCapacity && wave.size() < _record["Cast"].size(); ++place) {
    if (std::ranges::count(wave, place, &FormationEntry::pos)) continue;
    wave.push_back({place, last});
    wave.back().fighter.id += "+" + std::to_string(place);
  }
}

void StageCast::dealParts(std::vector<FormationEntry>& wave, const BattleConfig& battleConfig) const {
  const Value& cast = _record["Cast"];
  if (cast.empty()) return;
  std::ranges::stable_sort(wave, {}, &FormationEntry::pos);
  fillUp(wave, battleConfig.getFieldCapacity());
  for (size_t i = 0; i < std::min(wave.size(), cast.size()); ++i) {
    FighterData& enemy = wave[i].fighter;
    if (cast[i].has("as")) {
      // The lookup requires the record, so the builder below, which returns nothing only for an
      // unknown enemy, has a fighter to give.
      const std::string id = DataReader::requireRecordById("StageEnemy", cast[i]["as"].asText())["Id"].asText();
      playAs(enemy, *RobotFighterBuilder().buildFighterData(id, battleConfig, 1));
    }
    // Added after `playAs`, which replaces the whole set of skills and would drop them.
    for (const Value& id : cast[i]["passives"].items())
      enemy.skills.passive.push_back(battleConfig.buildSkillData(Value::map({{"id", id}})));
  }
}
