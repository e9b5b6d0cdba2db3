#pragma once

#include "qel/gameplay/heroes/equip/controller/EquipLookups.h"

// The part of `EquipSystem` that says where something can be done now, what is new to the player, and in which order
// the bag shows it. Every answer is worked out anew.
class EquipRedPoints : public EquipLookups {
 public:
  // Of a hero. All of these need "Equip_StarUp". With `evn` "home" in `extraData` stars don't count on a game day on
  // which the equipment tab was opened.
  bool canCheckRedPoint(std::string_view heroId = {}) const;
  bool hasRedPointByLevel(std::string_view heroId) const;
  bool hasRedPointByStar(std::string_view heroId, const Value& extraData = {}) const;
  bool getRedPointByHeroId(std::string_view heroId, const Value& extraData = {}) const;
  bool getRedPointByType(std::string_view heroId, EquipViewType type) const;
  bool hasLevelUpTipByHero(std::string_view heroId) const { return hasRedPointByLevel(heroId); }

  // Of one of his pieces.
  bool hasSingleEquipRedPointByLevel(std::string_view heroId, std::string_view uid) const;
  bool hasSingleEquipRedPointByStar(std::string_view heroId, std::string_view uid) const;
  bool getSingleEquipRedPointByType(std::string_view heroId, std::string_view uid, EquipViewType type) const;
  bool hasSingleEquipRedPointByHeroId(std::string_view heroId, std::string_view uid) const;
  // Quality, evolving and badges have none.
  bool hasSingleEquipRedPointByQuality(std::string_view, std::string_view) const { return false; }
  bool hasSingleEquipRedPointByEvolve(std::string_view, std::string_view) const { return false; }
  bool hasSingleEquipCanUpEvolve(std::string_view) const { return false; }
  bool hasSingleEquipRedPointByMagicBadge(std::string_view, std::string_view) const { return false; }

  // Of a position: it can be filled, or its piece replaced or starred up. Levels don't count.
  bool hasSingleEquipRedPointByPos(std::string_view heroId, int position) const;
  // On the hero screens only for those in the active team, unless `isForAll`.
  bool hasSingleEquipRedPointInStrengthen(std::string_view heroId, int position, bool isForAll = false) const;
  bool hasRedPointByHeroId(std::string_view heroId) const;
  using Filters = std::initializer_list<EquipRedPointFilter>;
  bool hasRedPointByHeroIdWithFilters(std::string_view heroId, Filters filters) const;

  // Both make the main team the active one.
  bool hasRedPointByHomeEquipEnter() const;
  bool hasLevelUpByHomeEquipEnter() const;

  // A time of the server's clock, kept on this device; 0 without one.
  int64_t getSpecialStarUpFlag(std::string_view heroId, std::string_view equipId, EquipViewType type) const;
  void setSpecialStarUpFlag(std::string_view heroId, std::string_view equipId, EquipViewType type);

  // New is a kind of equipment, not a piece; what was seen once stays seen.
  bool isNewGetEquipItem(std::string_view uid) const;
  void setNewGetEquipItem(std::string_view uid, bool isSeen);
  void setAllBagNewGetEquip(EquipSlotBtnType slot);
  bool hasNewGetEquipInBag() const;

  // The pieces of that slot, worn or not; with a hero those that he can wear. The second has the new ones first.
  std::vector<EquipItem*> getBagCacheListInView(EquipSlotBtnType slot, std::string_view heroId = {}) const;
  std::vector<EquipItem*> getBagListInView(EquipSlotBtnType slot, EquipSortType sort,
                                           std::string_view heroId = {}) const;

 protected:
  std::string getRid() const;

 private:
  bool hasReason(std::string_view heroId, int position, EquipRedPointFilter reason) const;
  bool isTrueInMainTeam(const Callback<bool(std::string_view heroId)>& test) const;
  std::string getSeenKey(std::string_view equipId) const;
  std::string getStarUpKey(std::string_view heroId, std::string_view equipId, EquipViewType type) const;
};
