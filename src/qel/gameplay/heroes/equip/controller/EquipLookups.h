#pragma once

#include "qel/gameplay/heroes/equip/EquipTypes.h"
#include "qel/gameplay/heroes/equip/model/HeroEquipList.h"
#include "vosk/Actor.h"

class BagSystem;
class DevelopSystem;
class HeroLookups;
class SystemKeeper;

// The part of `EquipSystem` that answers questions about pieces and what can be done with them. It changes nothing.
// Functions that look up a piece return null if there is none, and a hero whom the player doesn't own wears nothing.
class EquipLookups : public Actor {
 public:
  EquipBag* getEquipBag() const;
  EquipBag* getEquipBagObj() const { return getEquipBag(); }
  const EquipBag::Pieces& getEquipBagMap() const { return getEquipBag()->getEquipList(); }
  EquipItem* getEquipByUid(std::string_view uid) const { return getEquipBag()->getEquipByUid(uid); }
  std::vector<EquipItem*> getEquipListById(std::string_view id) const { return getEquipBag()->getEquipListById(id); }
  bool hasEquipById(std::string_view equipId) const { return getEquipBag()->hasEquipById(equipId); }
  int getEquipCountById(std::string_view equipId, bool onlyUnworn = false) const;

  // What a hero wears. Functions with an `equipId` or a position find one of the hero's pieces.
  HeroEquipList getEquipListOj(std::string_view heroId) const;
  auto getEquipList(std::string_view heroId) const { return getEquipListOj(heroId).getEquipList(); }
  bool isEquipListEmpty(std::string_view heroId) const { return getEquipListOj(heroId).isEmpty(); }
  auto getEquipUidMap(std::string_view heroId) const { return getEquipListOj(heroId).getEquipUidMap(); }
  EquipItem* getEquipById(std::string_view heroId, std::string_view equipId) const;
  std::optional<std::string> getEquipUidByPos(std::string_view heroId, int position) const;
  EquipItem* getEquipByPos(std::string_view heroId, int position) const;
  EquipItem* getEquipByType(std::string_view heroId, int position) const { return getEquipByPos(heroId, position); }
  // Returns how many of the hero's pieces carry a badge of the same suit as `badgeId`.
  int activeAttachMagicSuitByHeroId(std::string_view heroId, std::string_view badgeId) const;
  static bool isEnchantAttrBasePower(std::string_view effectId);

  // What a hero should wear.
  static bool isExclusiveEquipForHero(std::string_view heroId, std::string_view equipId);
  static bool isEquipHasHaloTag(std::string_view equipId);
  // True if piece `a` suits the hero better than piece `b`. A piece made for this hero is best, then one with a halo,
  // then the rarer, the stronger and the newer one.
  static bool isEquipBetterForHero(std::string_view heroId, const EquipItem& a, const EquipItem& b);
  // Returns the best piece that no hero wears, or null if none is better than what the hero wears at that position.
  EquipItem* getSuitableEquipForHero(std::string_view heroId, int position) const;
  // Returns what `getSuitableEquipForHero` finds for the four positions: uid to position, or `Value()` if there is
  // nothing.
  Value calculateSuitableEquipsForHero(std::string_view heroId) const;
  bool hasEquipCanWearByPos(std::string_view heroId, int position) const;
  bool hasEquipCanReplaceByPos(std::string_view heroId, int position) const;
  bool hasEquipCanWearInBag(std::string_view heroId) const;
  bool canOneKeyWearByHero(std::string_view heroId) const { return calculateSuitableEquipsForHero(heroId).isMap(); }

  // Returns the item that levels cost besides gold.
  static std::string_view getRelevantItemId() { return "IM_SoulCrystal"; }
  bool hasSingleEquipCanUpLevel(std::string_view uid) const;
  // True if the piece at that position can be levelled up. With `replaceFirst`, false if a better piece could replace
  // it.
  bool hasEquipCanUpLevelByPos(std::string_view heroId, int position, bool replaceFirst = false) const;
  // True if the player can pay one more level for all the hero's pieces that are below their limits. False if none is.
  bool canOneKeyLvUpByHero(std::string_view heroId) const;

  // True if the piece can get its next star now, or once the player has fetched missing items that can be had now.
  bool hasSingleEquipCanUpStar(std::string_view uid) const;
  bool hasEquipCanUpStarByPos(std::string_view heroId, int position) const;
  // True if the player has energy to spare, and one of the item's sources is open.
  bool canGetEquipMaterial(std::string_view itemId) const;
  // Returns the stone that a star-up takes instead of a spare piece, {`id`, `amount`}. The id is "" below SSR.
  static Value getSubstitutiveItem(std::string_view equipId);
  // True if the player has a stone or a spare piece for the next star.
  bool hasSingleEquipUpStarMaterial(std::string_view uid) const;
  // Returns what can be used up for the next star, a list of {`id`, `category`, `amount`}: the spare pieces from the
  // weakest on, then the stone, which also has `hasCount`, and last the pieces that only the player may choose
  // (`LeastMissed` tells which).
  Value listEquipUpStarMaterials(std::string_view uid, std::string_view equipId) const;
  // Returns the first entry of `listEquipUpStarMaterials`, or `Value()` if the list is empty.
  Value getEquipUpStarMaterial(std::string_view uid, std::string_view equipId) const;

  // What keeps the forge from making a piece. It only makes equipment of which the player has no piece.
  enum class ForgeProblem { kNone, kOwned, kHeroMissing, kTooLittle };
  ForgeProblem checkForge(std::string_view equipId) const;
  bool canGetHeroEquip(std::string_view equipId) const { return checkForge(equipId) == ForgeProblem::kNone; }
  // True if the forge offers the equipment and can make it now.
  bool checkEquipCanGet(std::string_view equipId) const;
  std::vector<std::string> getCanGetEquipList() const;
  bool hasEquipCanGetInBag() const { return !getCanGetEquipList().empty(); }

 protected:
  bool isOpen(const char* featureId) const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<BagSystem> _bagSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<SystemKeeper> _systemKeeper{this};

 private:
  bool isSourceAtHand(const Value& source) const;
};
