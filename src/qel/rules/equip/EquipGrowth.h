#pragma once

#include "qel/rules/equip/EquipPrototype.h"

// Result codes. Each is also the key of its text.
enum class EquipProblem {
  kNoSuchPiece = 51001,
  kCannotWear = 51002,
  kNothingWorn = 51003,
  kAtLevelLimit = 51004,
  kAtTopStar = 51005,
  kBelowLevelLimit = 51006,
  kWrongMaterial = 51007,
  kWorn = 51008,
  kCannotForge = 51009,
  kNoRollWaiting = 51010,
  kTopBadge = 51011,
};

// What a star-up uses up besides its price: a stone, or a spare piece of the same equipment.
enum class EquipStarUpMaterialType { kItem = 0, kEquip = 1 };

struct EquipAttr {
  std::string_view attrType;
  int64_t attrNum;
};

// How far a piece of equipment has been raised, and all that follows from it. Prices and returns are lists of {`id`,
// `amount`}.
struct EquipGrowth {
  const EquipPrototype* prototype = nullptr;
  int level = 1, star = 0;
  // The badge of the magic that was rolled for the piece, or "" without magic.
  std::string badgeId;

  // Reads a record of "develop.equips". `prototype` is null if "EquipBase" doesn't have the piece.
  static EquipGrowth of(const Value& piece);
  static int getBagSize();

  // Returns the level that a piece with these stars can reach. After a rebirth of its stars a piece may be above it.
  int getLevelLimit() const;
  bool isAtLevelLimit() const { return level >= getLevelLimit(); }
  bool isAtTopStar() const;

  std::vector<EquipAttr> getAttrList() const;
  // Returns the sum of attack, defence and a tenth of the health.
  double getScore() const;
  // Returns 0 if the piece has no skill, or its level is too low for it.
  int getSkillLevel() const;

  // Returns the price from that level to the next: gold first, then crystals.
  static Value getLevelCost(int level);
  // Returns the price from the star before to that one, gold first. The list is empty for stars that the piece came
  // with.
  Value getStarCost(int star) const;

  Value listSpentOnLevels() const;
  Value listSpentOnStars() const;
  // Returns what comes back when the piece is used up for another one: the price of its levels and stars, its badge,
  // and a stone for each star that it has gained.
  Value listSpent() const;
  // Returns what comes back when the piece is decomposed: that of `listSpent`, and the `Decompose` of its kind.
  Value listDecomposed() const;
};

// Adds the amounts to the entries of the same id, and appends the others.
void addCosts(Value& sum, const Value& costs);
