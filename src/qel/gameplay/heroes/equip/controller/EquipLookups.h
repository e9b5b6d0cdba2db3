#pragma once

#include "qel/gameplay/heroes/equip/EquipTypes.h"
#include "qel/gameplay/heroes/equip/model/HeroEquipList.h"
#include "vosk/Actor.h"

class BagSystem;
class DevelopSystem;
class HeroLookups;
class SystemKeeper;

// The part of `EquipSystem` that answers questions about pieces and what can be done with them. It changes nothing.
// A piece that the player lacks is null, and a hero that he lacks wears nothing.
class EquipLookups : public Actor {
 public:
  EquipBag* getEquipBag() const;
  EquipBag* getEquipBagObj() const { return getEquipBag(); }
  const EquipBag::Pieces& getEquipBagMap() const { return getEquipBag()->getEquipList(); }
  EquipItem* getEquipByUid(std::string_view uid) const { return getEquipBag()->getEquipByUid(uid); }
  std::vector<EquipItem*> getEquipListById(std::string_view id) const { return getEquipBag()->getEquipListById(id); }
  bool hasEquipById(std::string_view equipId) const { return getEquipBag()->hasEquipById(equipId); }
  int getEquipCountById(std::string_view equipId, bool onlyUnworn = false) const;

  // What a hero wears.
  HeroEquipList getEquipListOj(std::string_view heroId) const;
  auto getEquipList(std::string_view heroId) const { return getEquipListOj(heroId).getEquipList(); }
  bool isEquipListEmpty(std::string_view heroId) const { return getEquipListOj(heroId).isEmpty(); }
  auto getEquipUidMap(std::string_view heroId) const { return getEquipListOj(heroId).getEquipUidMap(); }
  EquipItem* getEquipById(std::string_view heroId, std::string_view equipId) const;
  std::optional<std::string> getEquipUidByPos(std::string_view heroId, int position) const;
  EquipItem* getEquipByPos(std::string_view heroId, int position) const;
  EquipItem* getEquipByType(std::string_view heroId, int position) const { return getEquipByPos(heroId, position); }
  // How many of his pieces are of that badge's suit.
  int activeAttachMagicSuitByHeroId(std::string_view heroId, std::string_view badgeId) const;
  static bool isEnchantAttrBasePower(std::string_view effectId);

  // What he should wear. Better is what is made for him, then what has a halo, the rarer, the stronger, the newer.
  static bool isExclusiveEquipForHero(std::string_view heroId, std::string_view equipId);
  static bool isEquipHasHaloTag(std::string_view equipId);
  static bool isEquipBetterForHero(std::string_view heroId, const EquipItem& a, const EquipItem& b);
  // The best piece that nobody wears, if it beats his own.
  EquipItem* getSuitableEquipForHero(std::string_view heroId, int position) const;
  // Uid to position; nothing when there is none.
  Value calculateSuitableEquipsForHero(std::string_view heroId) const;
  bool hasEquipCanWearByPos(std::string_view heroId, int position) const;
  bool hasEquipCanReplaceByPos(std::string_view heroId, int position) const;
  bool hasEquipCanWearInBag(std::string_view heroId) const;
  bool canOneKeyWearByHero(std::string_view heroId) const { return calculateSuitableEquipsForHero(heroId).isMap(); }

  // Levels.
  static std::string_view getRelevantItemId() { return "IM_SoulCrystal"; }
  bool hasSingleEquipCanUpLevel(std::string_view uid) const;
  // With `replaceFirst` not while a better piece could take its place.
  bool hasEquipCanUpLevelByPos(std::string_view heroId, int position, bool replaceFirst = false) const;
  // The next level of all his pieces below their limits can be paid at once.
  bool canOneKeyLvUpByHero(std::string_view heroId) const;

  // Stars. Items that are missing don't stand in the way if they can be fetched now.
  bool hasSingleEquipCanUpStar(std::string_view uid) const;
  bool hasEquipCanUpStarByPos(std::string_view heroId, int position) const;
  bool canGetEquipMaterial(std::string_view itemId) const;
  // The stone of its rarity: {`id`, `amount`}.
  static Value getSubstitutiveItem(std::string_view equipId);
  bool hasSingleEquipUpStarMaterial(std::string_view uid) const;
  // Each is {`id`, `category`, `amount`}, a stone with `hasCount`: the spare pieces from the weakest on, then the
  // stone.
  Value listEquipUpStarMaterials(std::string_view uid, std::string_view equipId) const;
  Value getEquipUpStarMaterial(std::string_view uid, std::string_view equipId) const;

  // The forge makes what the player doesn't have yet.
  enum class ForgeProblem { kNone, kOwned, kHeroMissing, kTooLittle };
  ForgeProblem checkForge(std::string_view equipId) const;
  bool canGetHeroEquip(std::string_view equipId) const { return checkForge(equipId) == ForgeProblem::kNone; }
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
