#pragma once

#include <optional>

#include "qel/rules/equip/EquipGrowth.h"

// What the skill widget shows of a piece's skill.
struct EquipSkillDisplay {
  // Empty for a piece without one.
  std::string id;
  // 0 while it sleeps.
  int level = 0;
  // The piece's level at which it wakes or rises next; at the top the piece's own.
  int equipLevel = 0;
  // The level whose effects are told.
  int skillLevel = 1;
};

// A piece of equipment that the player owns: worn by a hero, or in the bag. Diffs change it in place.
// Prices are lists of {`id`, `amount`}, or one such entry.
class EquipItem : public Object {
 public:
  // Of a kind of equipment, owned or not.
  static std::string getName(std::string_view equipId);
  // The colour of its rarity, a `ColorType`.
  static int getQuality(std::string_view equipId);
  static int getRarity(std::string_view equipId);
  // Empty for one without.
  static std::string getSkill(std::string_view equipId);
  static int getEquipSkillMaxLevel(std::string_view equipId);
  // "Lv.12"; "Lv.12/40"; with an empty limit "Lv.12/".
  static std::string getLevelStr(int level, const Value& limit = {});

  explicit EquipItem(const EquipPrototype& prototype) : _growth{&prototype, 1, prototype.getInitialStar(), {}} {}
  void synchronize(const Value& data, std::string_view uid);

  const std::string& getUid() const { return _uid; }
  const std::string& getId() const { return getPrototype().getId(); }
  const EquipPrototype& getPrototype() const { return *_growth.prototype; }
  const Value& getConfig() const { return getPrototype().getConfig(); }
  int getPosition() const { return getPrototype().getPosition(); }
  int getType() const { return getPosition(); }
  int getRarity() const { return getPrototype().getRarity(); }
  // On the scale of heroes' qualities. Nothing raises it, and nothing evolves a piece.
  int getQuality() const { return getConfig()["InitialQuality"].asInt32(); }
  int getEvolve() const { return 0; }
  // When it came; and its place among those that are alike in all else.
  int64_t getTs() const { return _ts; }
  int64_t getIndex() const { return _index; }
  double getScore() const { return _score; }
  // For `IconFactory::createEquipIcon`.
  Value getIconInfo(bool withWearer = false) const;

  // Empty in the bag.
  const std::string& getOwner() const { return _owner; }
  bool hasOwner() const { return !_owner.empty(); }
  bool canWearByHero(std::string_view heroId) const { return getPrototype().canWearByHero(heroId); }
  // Keys of "EquipLimit_Name", or nothing.
  const Value& getLimitFlag() const { return getConfig()["LimitFlag"]; }

  const EquipGrowth& getGrowth() const { return _growth; }
  int getLevel() const { return _growth.level; }
  int getStar() const { return _growth.star; }
  int getMaxLevelByStar() const { return _growth.getLevelLimit(); }
  bool isMaxLevelByStar() const { return _growth.isAtLevelLimit(); }
  bool isMaxStar() const { return _growth.isAtTopStar(); }
  // Of "EquipStar".
  int getNextStarId() const { return getStar() + 1; }
  const Value& getNextStarConfig() const;
  // As they are, or would be at another level or star.
  std::vector<EquipAttr> getAttrList(std::optional<int> level = {}, std::optional<int> starId = {}) const;
  EquipSkillDisplay getSkillDisplay() const;

  // Of the next level: gold and crystals together, and each alone.
  Value getUpLevelCosts() const { return EquipGrowth::getLevelCost(getLevel()); }
  Value getUpLevelCostGold() const { return getUpLevelCosts()[0]; }
  Value getUpLevelCostItem() const { return getUpLevelCosts()[1]; }
  // The gold from that level to the next.
  int64_t getUpLevelCost(int level) const { return EquipGrowth::getLevelCost(level)[0]["amount"].asInt(); }
  // Of the next star, beside its material.
  Value getUpStarCostGold() const { return getUpStarCost(getNextStarId())[0]; }
  Value getUpStarCostItem() const;
  Value getUpStarCost(int step) const { return _growth.getStarCost(step); }
  Value getUpEvolveCost(int /*step*/) const { return Value::list(); }

  // Empty without one.
  const std::string& getMagicBadgeId() const { return _growth.badgeId; }
  // The currency of a roll.
  static std::string_view getMagicBadgeCostGold() { return "IR_Gold"; }
  // See MagicEffects.h.
  const Value& getAttachMagicEffect() const { return _magicEffects; }

 private:
  EquipGrowth _growth;
  std::string _uid, _owner;
  int64_t _ts = 0, _index = 0;
  double _score = 0;
  Value _magicEffects;
};
