#pragma once

#include "qel/base/text/Strings.h"
#include "qel/rules/teamGrowth/HeritageRules.h"

// The skill of a hall, which the hall's value opens and raises.
class HeritageHallSkill {
 public:
  // `config` is a record of "HeritageSkill".
  explicit HeritageHallSkill(Value config) : _config(std::move(config)) {}
  void sync(int level, int64_t hallValue) {
    _level = level;
    _status = HeritageRules::getSkillState(_config, level, hallValue);
  }

  std::string_view getId() const { return _config["Id"].text(); }
  const Value& getConfig() const { return _config; }
  std::string getName() const { return Strings::get(_config["Name"].text()); }
  std::string getSkillDesc() const { return Strings::get(_config["Desc"].text()); }
  std::string getIconAnim() const { return _config["IconAnim"].asText(); }

  // The skill's level; 0 until it is activated.
  int getLevel() const { return _level; }
  int getLevelMax() const { return HeritageRules::getSkillMaxLevel(_config); }
  HeritageSkillState getStatus() const { return _status; }
  // The value that the hall must have for the skill's activation or next level.
  int64_t getDemand() const { return HeritageRules::getDemand(_config, _level); }
  // The price of the skill's next level: a list of {`id`, `amount`}.
  const Value& getConsume() const { return _config["Consume"][_level]; }

  // Records of "Skill": the first is for all heroes, the second for the fighters of a team in which at least `getNum`
  // heroes carry flags of the skill.
  std::string_view getSkillId() const { return _config["Skill"].text(); }
  std::string_view getTeamSkillId() const { return _config["TeamEffect"].text(); }
  const Value& getTag() const { return _config["Tag"]; }
  int getNum() const { return _config["Num"].asInt32(); }
  // Returns in words what the skill gives at that level to a team with enough carriers.
  std::vector<std::string> getBattleEffectsDesc(int level) const;
  int64_t getCombat() const { return HeritageRules::getSkillCombat(_config, _level); }

 private:
  Value _config;
  int _level = 0;
  HeritageSkillState _status = HeritageSkillState::kLock;
};
