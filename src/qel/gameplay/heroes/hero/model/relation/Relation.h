#pragma once

#include <map>
#include <string>

#include "qel/rules/heroes/RelationRules.h"

// How a relation's texts look.
struct RelationStyle {
  // {`fontName`, `fontSize`, `fontColor1`, `fontColor2`, `descColor`}, each optional.
  Value look;
  // Tells whether the player owns a hero. The placeholder "HEROLIST" names the owned heroes first and in colour. May be
  // null.
  Callback<bool(std::string_view heroId)> hasHero;
};

// A hero's bond with other heroes, with a piece of equipment, or with their own other bonds: a record of "HeroRelation"
// and how far the player has brought it.
class Relation {
 public:
  explicit Relation(const Value& config) : _config(config) {}
  // Takes over {`lock`, `level`, `history`}, each of which may be missing.
  void synchronize(const Value& data);
  // Takes over deletions: a map of those fields, or any other value if all of the relation's data are gone. `Value()`
  // deletes nothing.
  void diffDel(const Value& data);

  std::string getId() const { return _config["Id"].asText(); }
  const Value& getConfig() const { return _config; }
  int getLevel() const { return _level; }
  RelationLockState getLockState() const { return _lockState; }
  bool getIsActive() const { return _lockState != RelationLockState::kLock; }
  bool getCanDevelop() const { return _lockState == RelationLockState::kCanDevelop; }
  // The server's log of the relation's changes, index to time. Nothing reads it.
  const std::map<std::string, int64_t>& getHistory() const { return _history; }
  int getIndex() const { return _index; }
  void setIndex(int index) { _index = index; }

  std::string_view getType() const { return _config["Type"].text(); }
  std::string getHeroId() const { return _config["HeroId"].asText(); }
  const Value& getCondition() const { return _config["Condition"]; }
  const Value& getRelationTargets() const { return _config["RelationList"]; }
  int getMaxLevel() const { return _config["EffectLevel"].asInt32(); }
  std::string getName() const { return getName(0, _config); }
  std::string getDescType() const;
  // Returns the first effect of that level's skill, or "" if there is none. Level 0 stands for the present level.
  std::string getEffectIdByLevel(int level = 0) const;

  // Returns the relation's name, followed by that of the level if it has one. Level 0 has none.
  static std::string getName(int level, const Value& config);
  // Returns the first effect of that level in words. Level 0 is described by the skill of level 1.
  static std::string getEffectDesc(int level, const Value& config, const RelationStyle& style = {});
  // Returns what the level after `level` needs.
  static std::string getShortCondDesc(int level, const Value& config, const RelationStyle& style = {});
  static std::string getLongCondDesc(int level, const Value& config, const RelationStyle& style = {});
  // Like `getShortCondDesc` and `getLongCondDesc`, but followed by the effect of `level`.
  static std::string getShortEffectDesc(int level, const Value& config, const RelationStyle& style = {});
  static std::string getLongDesc(int level, const Value& config, const RelationStyle& style = {});
  // Fills in a text whose placeholders read the record, such as "${HEROLIST:RelationList}" or
  // "${EQUIPLEVEL:Condition}".
  static std::string fillDesc(std::string_view strId, const Value& config, const RelationStyle& style, int level);

 private:
  Value _config;
  RelationLockState _lockState = RelationLockState::kLock;
  int _level = 0, _index = 0;
  std::map<std::string, int64_t> _history;
};
