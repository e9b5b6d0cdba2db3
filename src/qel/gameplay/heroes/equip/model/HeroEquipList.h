#pragma once

#include <array>

#include "qel/gameplay/heroes/equip/model/EquipBag.h"

// What one hero wears now, at most one piece at a position. Don't keep the object: the next change of the player's data
// may delete its pieces.
class HeroEquipList {
 public:
  // Makes the list of a hero who wears nothing.
  HeroEquipList() = default;
  // `uids` maps positions to uids, or to "".
  HeroEquipList(const EquipBag& bag, const Value& uids);

  // Returns the pieces by equipment id.
  std::map<std::string, EquipItem*> getEquipList() const;
  bool isEmpty() const { return getEquipList().empty(); }
  // Returns the uids by position, with "" for an empty one.
  std::map<int, std::string> getEquipUidMap() const;
  std::optional<std::string> getEquipUidByPos(int position) const;
  // Return null if the hero wears no such piece.
  EquipItem* getEquipByType(int position) const;
  EquipItem* getEquipById(std::string_view equipId) const;

  // Returns how many of the pieces carry a badge of the same suit as `badgeId`.
  int getAttachMagicSuitCountByBadgeId(std::string_view badgeId) const;
  // Returns how much of the attribute "First hand" the magic of the pieces gives. Line-ups show it as energy at the
  // start.
  double getFirstHand() const;

 private:
  std::array<EquipItem*, std::size(HeroEquipType::kAll)> _pieces{};
};
