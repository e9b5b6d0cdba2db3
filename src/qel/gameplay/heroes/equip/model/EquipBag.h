#pragma once

#include <map>

#include "qel/gameplay/heroes/equip/model/EquipItem.h"

// All pieces that the player owns, worn or not, by uid. They come and go with the data that the server sends.
class EquipBag : public Object {
 public:
  using Pieces = std::map<std::string, Ref<EquipItem>, std::less<>>;
  using Filter = Callback<bool(const EquipItem&)>;

  // Takes over pieces, uid to data. Pieces that aren't named stay as they are. If any weren't here before, as after
  // `clear`, the device forgets that new marks were seen, and with `playerId` also that this player has opened the bag
  // (`EquipFlags`).
  void sync(const Value& equips, std::string_view playerId = {});
  // Removes the named pieces. One whose value is an empty map, or has `enchant`, stays, since only a part of its data
  // was deleted.
  void syncDel(const Value& equips);
  void removeEquip(std::string_view uid);
  void clear() { _equipList.clear(); }

  const Pieces& getEquipList() const { return _equipList; }
  // Returns null if the player has no such piece.
  EquipItem* getEquipByUid(std::string_view uid) const;
  // Returns the pieces that pass the filter, in no particular order. An empty filter lets none pass.
  std::vector<EquipItem*> getEquips(const Filter& filter) const;
  std::vector<std::string> getEquipIds(const Filter& filter) const;
  std::vector<EquipItem*> getEquipListById(std::string_view equipId) const;
  bool hasEquipById(std::string_view equipId) const;

 private:
  Pieces _equipList;
};
