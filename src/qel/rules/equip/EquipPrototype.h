#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// The four positions at which a hero wears a piece: `Position` in "EquipBase".
namespace HeroEquipType {
inline constexpr int kWeapon = 1, kArmor = 2, kShoes = 3, kOther = 4;
inline constexpr int kAll[] = {kWeapon, kArmor, kShoes, kOther};
}  // namespace HeroEquipType

// From SSR on a piece has a skill and can gain stars. Pieces of R and SR can be decomposed automatically when the
// player gets them.
namespace EquipRarityType {
inline constexpr int R = 11, SR = 12, SSR = 13, UR = 14, SP = 15;
}

// One kind of equipment, a record of "EquipBase". A player may own many pieces of it.
class EquipPrototype {
 public:
  // Returns null if the table has no such id.
  static const EquipPrototype* find(std::string_view equipId);
  explicit EquipPrototype(const Value& record);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  int getPosition() const { return _position; }
  int getRarity() const { return _rarity; }
  int getInitialStar() const { return _initialStar; }
  // Returns "" if the equipment has no skill.
  std::string_view getSkill() const { return _config["Skill"].text(); }
  // Returns the item that can replace a spare piece in a star-up, or "" below SSR.
  std::string getStoneId() const;

  bool hasHaloTag() const { return _hasHaloTag; }
  bool isExclusiveFor(std::string_view heroId) const;
  // True if the equipment has no `LimitFlag`, or if one of these names the hero or the hero's type.
  bool canWearByHero(std::string_view heroId) const;

  struct Growth {
    std::string_view attrType;
    double base, grow;
  };
  const std::vector<Growth>& getAttrs() const { return _attrs; }

 private:
  Value _config;
  std::string _id;
  int _position, _rarity, _initialStar;
  bool _hasHaloTag;
  std::vector<std::string_view> _limitFlags;
  std::vector<Growth> _attrs;
};
