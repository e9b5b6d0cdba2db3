#pragma once

#include "qel/gameplay/heroes/equip/controller/EquipLookups.h"

// The part of `EquipSystem` that says where the player can do something now, which equipment is new to the player, and
// in which order the bag shows it. The device remembers what the player has seen; all else is worked out anew at every
// call.
class EquipRedPoints : public EquipLookups {
 public:
  // True if the feature "Equip_StarUp" is open and, if a hero is given, the player owns the hero. The red points of
  // this group need that.
  bool canCheckRedPoint(std::string_view heroId = {}) const;
  bool hasRedPointByLevel(std::string_view heroId) const;
  // If `evn` in `extraData` is "home", returns false on a game day on which the equipment tab was opened.
  bool hasRedPointByStar(std::string_view heroId, const Value& extraData = {}) const;
  bool getRedPointByHeroId(std::string_view heroId, const Value& extraData = {}) const;
  bool getRedPointByType(std::string_view heroId, EquipViewType type) const;
  bool hasLevelUpTipByHero(std::string_view heroId) const { return hasRedPointByLevel(heroId); }

  // The red points of one piece. They are false if the player doesn't own the hero.
  bool hasSingleEquipRedPointByLevel(std::string_view heroId, std::string_view uid) const;
  bool hasSingleEquipRedPointByStar(std::string_view heroId, std::string_view uid) const;
  bool getSingleEquipRedPointByType(std::string_view heroId, std::string_view uid, EquipViewType type) const;
  bool hasSingleEquipRedPointByHeroId(std::string_view heroId, std::string_view uid) const;
  // Always false, since quality, evolving and badges have no red points.
  bool hasSingleEquipRedPointByQuality(std::string_view, std::string_view) const { return false; }
  bool hasSingleEquipRedPointByEvolve(std::string_view, std::string_view) const { return false; }
  bool hasSingleEquipCanUpEvolve(std::string_view) const { return false; }
  bool hasSingleEquipRedPointByMagicBadge(std::string_view, std::string_view) const { return false; }

  // True if the position can be filled, or its piece can be replaced or get a star. Levels don't count.
  bool hasSingleEquipRedPointByPos(std::string_view heroId, int position) const;
  // The red point of a position on the hero screens. Only heroes of the active team have one, unless `isForAll` is
  // true.
  bool hasSingleEquipRedPointInStrengthen(std::string_view heroId, int position, bool isForAll = false) const;
  bool hasRedPointByHeroId(std::string_view heroId) const;
  using Filters = std::initializer_list<EquipRedPointFilter>;
  bool hasRedPointByHeroIdWithFilters(std::string_view heroId, Filters filters) const;

  // These put the arrow on the home screen's equipment button: the first one for an empty position that can be filled
  // or a star that can be gained, the second one for a level. Both look at the main team and make it the active one.
  bool hasRedPointByHomeEquipEnter() const;
  bool hasLevelUpByHomeEquipEnter() const;

  // Returns when `setSpecialStarUpFlag` was last called on this device, in seconds of the server's clock; 0 if it never
  // was.
  int64_t getSpecialStarUpFlag(std::string_view heroId, std::string_view equipId, EquipViewType type) const;
  void setSpecialStarUpFlag(std::string_view heroId, std::string_view equipId, EquipViewType type);

  // True if the player hasn't seen this kind of equipment in the bag yet.
  bool isNewGetEquipItem(std::string_view uid) const;
  // Marks the piece's kind of equipment as seen if `isSeen` is true. It never becomes new again.
  void setNewGetEquipItem(std::string_view uid, bool isSeen);
  void setAllBagNewGetEquip(EquipSlotBtnType slot);
  bool hasNewGetEquipInBag() const;

  // Returns the pieces of that slot, worn or not. If a hero is given, only those that the hero can wear.
  std::vector<EquipItem*> getBagCacheListInView(EquipSlotBtnType slot, std::string_view heroId = {}) const;
  // Returns the same pieces as `getBagCacheListInView`, sorted, with new kinds of equipment first.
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
