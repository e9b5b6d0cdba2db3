#pragma once

#include <string>

#include "foundation/Value.h"

class HeroStrength;
class Strength;

// Each is also the id of its record in "HeroReborn".
namespace HeroRebornType {
inline constexpr std::string_view kHeroExp = "HeroExp", kHeroQuality = "HeroQuality", kHeroSkill = "HeroSkill",
                                  kEquipQuality = "EquipQuality", kEquipStar = "EquipStar", kHeroSoul = "HeroSoul";
}

struct RebornTarget {
  std::string heroId;
  // The position of the piece whose stars are reborn, 1 to 4.
  int equipType = 0;
};

// Undoing one kind of a hero's growth: whether he may, what comes back, and at what price. The popup shows what the
// server gives because both ask here. Things count at what they cost the player now, after his effects, so that no
// round of raising and rebirth gains anything. Don't keep it longer than the `Strength`.
class Rebirth {
 public:
  static constexpr int kEquipPositions = 4;

  Rebirth(const Strength& strength, std::string_view rebornType, RebornTarget target);

  const Value& getConfig() const { return _config; }
  bool reaches(int64_t limit) const;
  bool isOpen() const { return reaches(_config["Limit"].asInt()); }
  bool isPayOpen() const { return reaches(_config["PayOpen"].asInt()); }
  // The piece at the target's position, as `StrengthSource::findWorn` tells it.
  Value findPiece() const;

  // Item id to count, at full value; of the experience that share.
  Value getResources(double expShare = 1) const;
  // What the player gets: a list of {`id`, `amount`} in the order in which it is shown.
  Value listReturned(bool isPay) const;
  static int getItemSortIndex(std::string_view itemId);

  // Lists of {`id`, `amount`}: what either variant costs; and all of it, with the least surcharge.
  Value getBaseCost() const;
  Value getCosts(bool isPay) const;
  // The diamonds for the paid variant.
  int64_t getSurcharge() const;
  static Value addDiamonds(Value costs, int64_t diamonds, int64_t leastAlone = 0);

 private:
  Value findPiece(int position) const;
  int64_t getTotalExp() const;
  void addExp(Value& resources, double share) const;
  void addQualitySteps(Value& resources) const;
  void addSkillLevels(Value& resources) const;
  void addPiece(Value& resources, int position) const;
  int64_t afterEffects(std::string_view consumeType, std::string_view itemId, int64_t amount) const;

  const Strength& _strength;
  const HeroStrength* _hero;
  std::string _type;
  RebornTarget _target;
  const Value& _config;
};
