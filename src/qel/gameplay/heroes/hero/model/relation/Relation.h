#pragma once

#include <map>
#include <string>

#include "qel/rules/heroes/RelationRules.h"

// How a relation's texts look.
struct RelationStyle {
  // {`fontName`, `fontSize`, `fontColor1`, `fontColor2`, `descColor`}, each optional.
  Value look;
  // For texts that list heroes, the owned ones first and in colour.
  Callback<bool(std::string_view heroId)> hasHero;
};

// A hero's bond with other heroes, a piece that he wears, or his other bonds: a record of "HeroRelation" and how far
// the player has brought it.
class Relation {
 public:
  explicit Relation(const Value& config) : _config(config) {}
  // {`lock`, `level`, `history`}, each if it has changed, or was deleted.
  void synchronize(const Value& data);
  void diffDel(const Value& data);

  std::string getId() const { return _config["Id"].asText(); }
  const Value& getConfig() const { return _config; }
  int getLevel() const { return _level; }
  RelationLockState getLockState() const { return _lockState; }
  bool getIsActive() const { return _lockState != RelationLockState::kLock; }
  bool getCanDevelop() const { return _lockState == RelationLockState::kCanDevelop; }
  // Index to time.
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
  // The first effect of that level's skill; 0 is the present level.
  std::string getEffectIdByLevel(int level = 0) const;

  // With the level's name.
  static std::string getName(int level, const Value& config);
  static std::string getEffectDesc(int level, const Value& config, const RelationStyle& style = {});
  // What the level after this one needs.
  static std::string getShortCondDesc(int level, const Value& config, const RelationStyle& style = {});
  static std::string getLongCondDesc(int level, const Value& config, const RelationStyle& style = {});
  // That, followed by the effect.
  static std::string getShortEffectDesc(int level, const Value& config, const RelationStyle& style = {});
  static std::string getLongDesc(int level, const Value& config, const RelationStyle& style = {});
  // A text whose placeholders take from the record: "${HEROLIST:RelationList}", "${EQUIPLEVEL:Condition}".
  static std::string fillDesc(std::string_view strId, const Value& config, const RelationStyle& style, int level);

 private:
  Value _config;
  RelationLockState _lockState = RelationLockState::kLock;
  int _level = 0, _index = 0;
  std::map<std::string, int64_t> _history;
};
