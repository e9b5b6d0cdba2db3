#pragma once

#include <map>

#include "qel/gameplay/heroes/equip/model/EquipItem.h"

// Every piece that the player owns, worn or not, by uid. Only the server's data make and remove pieces.
class EquipBag : public Object {
 public:
  using Pieces = std::map<std::string, Ref<EquipItem>, std::less<>>;
  using Filter = Callback<bool(const EquipItem&)>;

  // Uid to record; pieces that it doesn't name stay as they are.
  void sync(const Value& equips, std::string_view playerId = {});
  // Uid to what was deleted: an empty map, or one with `enchant`, means only a part of the piece.
  void syncDel(const Value& equips);
  void removeEquip(std::string_view uid);
  void clear() { _equipList.clear(); }

  const Pieces& getEquipList() const { return _equipList; }
  // Null when he has none such.
  EquipItem* getEquipByUid(std::string_view uid) const;
  // In no order that counts; nothing passes an empty filter.
  std::vector<EquipItem*> getEquips(const Filter& filter) const;
  std::vector<std::string> getEquipIds(const Filter& filter) const;
  std::vector<EquipItem*> getEquipListById(std::string_view equipId) const;
  bool hasEquipById(std::string_view equipId) const;

 private:
  Pieces _equipList;
};
