#pragma once

#include "qel/rules/equip/EquipPrototype.h"

// Why the server refuses; each is also the key of a text.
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

// What a star-up uses up beside its price: a stone, or a spare piece of the same equipment.
enum class EquipStarUpMaterialType { kItem = 0, kEquip = 1 };

struct EquipAttr {
  std::string_view attrType;
  int64_t attrNum;
};

// How far a piece has come, and all that follows from it. Prices and returns are lists of {`id`, `amount`}.
struct EquipGrowth {
  const EquipPrototype* prototype = nullptr;
  int level = 1, star = 0;
  // Of the magic that was rolled for it; empty without.
  std::string badgeId;

  // Of a record in "develop.equips". Without a prototype when there is no such piece.
  static EquipGrowth of(const Value& piece);
  static int getBagSize();

  // A star's level limit. A rebirth of stars may leave the level above it.
  int getLevelLimit() const;
  bool isAtLevelLimit() const { return level >= getLevelLimit(); }
  bool isAtTopStar() const;

  std::vector<EquipAttr> getAttrList() const;
  // Attack, defence and a tenth of the health.
  double getScore() const;
  // 0 while the skill sleeps, or there is none.
  int getSkillLevel() const;

  // From that level to the next: gold first, then crystals.
  static Value getLevelCost(int level);
  // From the star before to that one, gold first. Empty for the stars that it came with.
  Value getStarCost(int star) const;

  Value listSpentOnLevels() const;
  Value listSpentOnStars() const;
  // What comes back when it is another piece's material, with its badge and a stone for each star that it gained; and,
  // with its own worth, when it is decomposed.
  Value listSpent() const;
  Value listDecomposed() const;
};

// Adds the amounts to the entries of the same id, and appends the others.
void addCosts(Value& sum, const Value& costs);
