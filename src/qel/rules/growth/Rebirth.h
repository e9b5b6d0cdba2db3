#pragma once

#include <string>

#include "foundation/Value.h"

class HeroStrength;
class Strength;

// The kinds of rebirth. Each is also the id of its record in "HeroReborn", but `kHeroSoul` has none and does nothing.
namespace HeroRebornType {
inline constexpr std::string_view kHeroExp = "HeroExp", kHeroQuality = "HeroQuality", kHeroSkill = "HeroSkill",
                                  kEquipQuality = "EquipQuality", kEquipStar = "EquipStar", kHeroSoul = "HeroSoul";
}

struct RebornTarget {
  std::string heroId;
  // The position of the piece of equipment whose stars are taken back, 1 to 4.
  int equipType = 0;
};

// Plans a rebirth, which takes back one kind of a hero's growth: whether the player may do so, what comes back, and at
// what price. The popup and the server both ask this class. If the player's effects make a step cheaper now, less comes
// back for it, so that raising and rebirth in turn gain nothing. Don't keep it longer than the `Strength`.
class Rebirth {
 public:
  static constexpr int kEquipPositions = 4;

  Rebirth(const Strength& strength, std::string_view rebornType, RebornTarget target);

  const Value& getConfig() const { return _config; }
  bool reaches(int64_t limit) const;
  bool isOpen() const { return reaches(_config["Limit"].asInt()); }
  bool isPayOpen() const { return reaches(_config["PayOpen"].asInt()); }
  // Returns the piece of equipment at the target's position, in the form of `StrengthSource::findWorn`.
  Value findPiece() const;

  // Returns what the growth has cost, as item id to count. `expShare` is the share of the experience that counts.
  Value getResources(double expShare = 1) const;
  // Returns what the player gets back: a list of {`id`, `amount`} in the order in which it is shown.
  Value listReturned(bool isPay) const;
  static int getItemSortIndex(std::string_view itemId);

  // Returns what both the free and the paid rebirth cost, as a list of {`id`, `amount`}.
  Value getBaseCost() const;
  // Returns the whole cost of the free or the paid rebirth.
  Value getCosts(bool isPay) const;
  // Returns the diamonds that the paid rebirth costs in addition to `getBaseCost`. `getCosts` may ask for more, since
  // it has a least price.
  int64_t getSurcharge() const;
  // Adds diamonds to a list of costs. If the list has no diamonds yet, at least `leastAlone` are added.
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
