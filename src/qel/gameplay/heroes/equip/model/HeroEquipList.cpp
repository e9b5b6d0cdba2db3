/*
 * Looks up worn pieces by position or equipment id and sums what their magic adds. The constructor
 * resolves uids to pieces through the bag and stores the pointers by position; the const methods
 * read that one array, so a null slot simply means an empty position. Totals over badges and
 * effects are built on demand and nothing is cached.
 */
#include "qel/gameplay/heroes/equip/model/HeroEquipList.h"

#include "qel/gameplay/heroes/equip/model/MagicEffects.h"
#include "qel/rules/equip/MagicRules.h"

HeroEquipList::HeroEquipList(const EquipBag& bag, const Value& uids) {
  // Positions count from 1 and the array from 0: position 3 reads the uid under key "3" and fills
  // index 2.
  for (const int position : HeroEquipType::kAll)
    _pieces[position - 1] = bag.getEquipByUid(uids[std::to_string(position)].text());
}

std::map<std::string, EquipItem*> HeroEquipList::getEquipList() const {
  std::map<std::string, EquipItem*> byId;
  // Two pieces with the same id share one key here, and the one at the later position stays.
  for (EquipItem* piece : _pieces)
    if (piece) byId[piece->getId()] = piece;
  return byId;
}

std::map<int, std::string> HeroEquipList::getEquipUidMap() const {
  std::map<int, std::string> uids;
  for (const int position : HeroEquipType::kAll) uids[position] = getEquipUidByPos(position).value_or("");
  return uids;
}

std::optional<std::string> HeroEquipList::getEquipUidByPos(int position) const {
  const EquipItem* piece = getEquipByType(position);
  return piece ? std::optional(piece->getUid()) : std::nullopt;
}

EquipItem* HeroEquipList::getEquipByType(int position) const {
  // Position 0, negative numbers and numbers past the last slot give null instead of reading
  // outside the array.
  return position >= 1 && position <= std::ssize(_pieces) ? _pieces[position - 1] : nullptr;
}

EquipItem* HeroEquipList::getEquipById(std::string_view equipId) const {
  for (EquipItem* piece : _pieces)
    if (piece && piece->getId() == equipId) return piece;
  return nullptr;
}

int HeroEquipList::getAttachMagicSuitCountByBadgeId(std::string_view badgeId) const {
  std::vector<std::string_view> wornBadgeIds;
  for (const EquipItem* piece : _pieces)
    if (piece) wornBadgeIds.push_back(piece->getMagicBadgeId());
  return MagicRules::countSuit(wornBadgeIds, badgeId);
}

double HeroEquipList::getFirstHand() const {
  double thousandths = 0;
  for (const auto& [id, piece] : getEquipList())
    for (const Value& entry : piece->getAttachMagicEffect().items())
      if (MagicEffects::isBasePower(entry["attrEffect"]["id"].text()))
        thousandths += entry["attrEffectValue"].asNumber();
  // Dividing once after the sum keeps the additions in stored units: 1500 and 1000 give 2.5.
  return thousandths / 1000;
}
