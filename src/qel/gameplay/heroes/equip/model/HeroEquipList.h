#pragma once

#include <array>

#include "qel/gameplay/heroes/equip/model/EquipBag.h"

// What one hero wears just now, at most one piece a position. Don't keep it: it ends with the next diff.
class HeroEquipList {
 public:
  // He wears nothing.
  HeroEquipList() = default;
  // `uids`: position to uid or "".
  HeroEquipList(const EquipBag& bag, const Value& uids);

  // By equipment id.
  std::map<std::string, EquipItem*> getEquipList() const;
  bool isEmpty() const { return getEquipList().empty(); }
  // Position to uid; "" at an empty one.
  std::map<int, std::string> getEquipUidMap() const;
  std::optional<std::string> getEquipUidByPos(int position) const;
  // Null when he wears none such.
  EquipItem* getEquipByType(int position) const;
  EquipItem* getEquipById(std::string_view equipId) const;

  // How many of his pieces carry a badge of that one's suit.
  int getAttachMagicSuitCountByBadgeId(std::string_view badgeId) const;
  // What their magic adds to his first hand.
  double getFirstHand() const;

 private:
  std::array<EquipItem*, std::size(HeroEquipType::kAll)> _pieces{};
};
