#pragma once

#include <optional>

#include "qel/rules/equip/EquipGrowth.h"

// What `EquipmentSkillWidget` shows of a piece's skill.
struct EquipSkillDisplay {
  // The skill's id; "" if the piece has no skill.
  std::string id;
  // The skill's level; 0 if the piece's level is too low for the skill.
  int level = 0;
  // The piece's level at which the skill wakes or rises next; the piece's own level if the skill is at the top.
  int equipLevel = 0;
  // The skill level whose effects are described: 1 for a skill that hasn't woken yet.
  int skillLevel = 1;
};

// A piece of equipment that the player owns, worn by a hero or in the bag. Changes of the player's data update the
// object in place. Prices are lists of {`id`, `amount`}, or one such entry.
class EquipItem : public Object {
 public:
  // These tell about a kind of equipment, which the player needn't own.
  static std::string getName(std::string_view equipId);
  // Returns the colour of the rarity, a `ColorType`.
  static int getQuality(std::string_view equipId);
  static int getRarity(std::string_view equipId);
  // Returns "" if the equipment has no skill.
  static std::string getSkill(std::string_view equipId);
  static int getEquipSkillMaxLevel(std::string_view equipId);
  // Returns "Lv.12", or "Lv.12/40" with a limit. If the limit is an empty text, returns "Lv.12/".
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
  // Returns the quality on the scale of heroes' qualities. It never changes, and pieces don't evolve.
  int getQuality() const { return getConfig()["InitialQuality"].asInt32(); }
  int getEvolve() const { return 0; }
  // When the player got the piece, in seconds of the server's clock.
  int64_t getTs() const { return _ts; }
  // The uid as a number, to sort pieces that are alike otherwise.
  int64_t getIndex() const { return _index; }
  double getScore() const { return _score; }
  // Returns the piece as `IconFactory::createEquipIcon` takes it.
  Value getIconInfo(bool withWearer = false) const;

  // The id of the hero who wears the piece; "" in the bag.
  const std::string& getOwner() const { return _owner; }
  bool hasOwner() const { return !_owner.empty(); }
  bool canWearByHero(std::string_view heroId) const { return getPrototype().canWearByHero(heroId); }
  // What limits who can wear the piece: keys of the config value "EquipLimit_Name", or `Value()`.
  const Value& getLimitFlag() const { return getConfig()["LimitFlag"]; }

  const EquipGrowth& getGrowth() const { return _growth; }
  int getLevel() const { return _growth.level; }
  int getStar() const { return _growth.star; }
  int getMaxLevelByStar() const { return _growth.getLevelLimit(); }
  bool isMaxLevelByStar() const { return _growth.isAtLevelLimit(); }
  bool isMaxStar() const { return _growth.isAtTopStar(); }
  // The id of the next star in "EquipStar". Ask `isMaxStar` first: the table may have that record even if the piece is
  // at its top.
  int getNextStarId() const { return getStar() + 1; }
  const Value& getNextStarConfig() const;
  // Returns the attributes as they are, or as they would be at another level or star.
  std::vector<EquipAttr> getAttrList(std::optional<int> level = {}, std::optional<int> starId = {}) const;
  EquipSkillDisplay getSkillDisplay() const;

  // The price of the next level: gold and crystals together, and each alone.
  Value getUpLevelCosts() const { return EquipGrowth::getLevelCost(getLevel()); }
  Value getUpLevelCostGold() const { return getUpLevelCosts()[0]; }
  Value getUpLevelCostItem() const { return getUpLevelCosts()[1]; }
  // Returns the gold that it takes from that level to the next.
  int64_t getUpLevelCost(int level) const { return EquipGrowth::getLevelCost(level)[0]["amount"].asInt(); }
  // The price of the next star, without the spare piece or stone that is used up: the gold, and the items.
  Value getUpStarCostGold() const { return getUpStarCost(getNextStarId())[0]; }
  Value getUpStarCostItem() const;
  // Returns the price of the star with that id in "EquipStar": the gold, then the items.
  Value getUpStarCost(int step) const { return _growth.getStarCost(step); }
  Value getUpEvolveCost(int /*step*/) const { return Value::list(); }

  // The badge of the piece's magic; "" without magic.
  const std::string& getMagicBadgeId() const { return _growth.badgeId; }
  // The currency that rolling magic costs.
  static std::string_view getMagicBadgeCostGold() { return "IR_Gold"; }
  // The effects of the piece's magic, a list as described in MagicEffects.h.
  const Value& getAttachMagicEffect() const { return _magicEffects; }

 private:
  EquipGrowth _growth;
  std::string _uid, _owner;
  int64_t _ts = 0, _index = 0;
  double _score = 0;
  Value _magicEffects;
};
