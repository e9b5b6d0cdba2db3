#include "qel/gameplay/heroes/equip/model/EquipBag.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "foundation/Log.h"
#include "qel/gameplay/heroes/equip/EquipTypes.h"

void EquipBag::sync(const Value& equips, std::string_view playerId) {
  const size_t countBefore = _equipList.size();
  for (const auto& [uid, data] : equips.entries()) {
    EquipItem* piece = getEquipByUid(uid);
    if (!piece) {
      const EquipPrototype* prototype = EquipPrototype::find(data["id"].asText());
      if (!prototype) {
        logWarning("the server gives \"{}\", which is no equipment; it is left out", data["id"].asText());
        continue;
      }
      piece = _equipList.emplace(uid, make<EquipItem>(*prototype)).first->second.get();
    }
    piece->synchronize(data, uid);
  }
  if (_equipList.size() == countBefore) return;
  UserDefaults::setFlag(EquipFlags::kNewMarksSeen, false);
  if (!playerId.empty()) UserDefaults::setFlag(EquipFlags::kBagOpened + std::string(playerId), false);
}

void EquipBag::syncDel(const Value& equips) {
  for (const auto& [uid, deleted] : equips.entries())
    if (!deleted.isMap() || !(deleted.empty() || deleted.has("enchant"))) removeEquip(uid);
}

void EquipBag::removeEquip(std::string_view uid) {
  if (const auto found = _equipList.find(uid); found != _equipList.end()) _equipList.erase(found);
}

EquipItem* EquipBag::getEquipByUid(std::string_view uid) const {
  const auto found = _equipList.find(uid);
  return found == _equipList.end() ? nullptr : found->second.get();
}

std::vector<EquipItem*> EquipBag::getEquips(const Filter& filter) const {
  std::vector<EquipItem*> pieces;
  for (const auto& [uid, piece] : _equipList)
    if (filter(*piece)) pieces.push_back(piece.get());
  return pieces;
}

std::vector<std::string> EquipBag::getEquipIds(const Filter& filter) const {
  std::vector<std::string> uids;
  for (const EquipItem* piece : getEquips(filter)) uids.push_back(piece->getUid());
  return uids;
}

std::vector<EquipItem*> EquipBag::getEquipListById(std::string_view equipId) const {
  return getEquips([equipId](const EquipItem& piece) { return piece.getId() == equipId; });
}

bool EquipBag::hasEquipById(std::string_view equipId) const {
  return std::ranges::any_of(_equipList, [equipId](const auto& entry) { return entry.second->getId() == equipId; });
}
