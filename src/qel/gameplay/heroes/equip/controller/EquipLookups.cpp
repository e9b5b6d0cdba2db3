/*
 * Answers what pieces the player has, what a hero wears, and what could be worn, levelled, starred
 * or forged now, without changing anything. The answers are worked out afresh from the player's
 * bag, the hero's data and the config tables, so they follow any change at once. Small lookups
 * feed the larger checks: a position is turned into a uid, the uid into a piece, and the piece's
 * costs are then compared with the player's items. Wearing rests on one ranking of pieces, while
 * star-ups rest on one ordered list of materials.
 */
#include "qel/gameplay/heroes/equip/controller/EquipLookups.h"

#include <algorithm>
#include <tuple>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/heroes/equip/model/EquipBag.h"
#include "qel/gameplay/heroes/equip/model/MagicEffects.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/LeastMissed.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "story/StoryDirector.h"
#include "vosk/Injector.h"

bool EquipLookups::isOpen(const char* featureId) const { return _systemKeeper->isUnlock(featureId).isUnlocked; }

// The bag is fetched through the player on each call, and the raw pointer doesn't own it. Don't
// keep it longer than the player's data.
EquipBag* EquipLookups::getEquipBag() const { return _developSystem->getPlayer()->getEquipBag().get(); }

int EquipLookups::getEquipCountById(std::string_view equipId, bool onlyUnworn) const {
  return static_cast<int>(std::ranges::count_if(
      getEquipListById(equipId), [onlyUnworn](const EquipItem* piece) { return !onlyUnworn || !piece->hasOwner(); }));
}

HeroEquipList EquipLookups::getEquipListOj(std::string_view heroId) const {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  // An unowned hero gets an empty list instead of an error, so the lookups by hero below need no
  // check of their own.
  return hero ? HeroEquipList(*getEquipBag(), hero->getData()["equips"]) : HeroEquipList();
}

EquipItem* EquipLookups::getEquipById(std::string_view heroId, std::string_view equipId) const {
  return getEquipListOj(heroId).getEquipById(equipId);
}

std::optional<std::string> EquipLookups::getEquipUidByPos(std::string_view heroId, int position) const {
  return getEquipListOj(heroId).getEquipUidByPos(position);
}

EquipItem* EquipLookups::getEquipByPos(std::string_view heroId, int position) const {
  return getEquipListOj(heroId).getEquipByType(position);
}

int EquipLookups::activeAttachMagicSuitByHeroId(std::string_view heroId, std::string_view badgeId) const {
  return getEquipListOj(heroId).getAttachMagicSuitCountByBadgeId(badgeId);
}

bool EquipLookups::isEnchantAttrBasePower(std::string_view effectId) { return MagicEffects::isBasePower(effectId); }

// ---- wearing

bool EquipLookups::isExclusiveEquipForHero(std::string_view heroId, std::string_view equipId) {
  const EquipPrototype* prototype = EquipPrototype::find(equipId);
  return prototype && prototype->isExclusiveFor(heroId);
}

bool EquipLookups::isEquipHasHaloTag(std::string_view equipId) {
  const EquipPrototype* prototype = EquipPrototype::find(equipId);
  return prototype && prototype->hasHaloTag();
}

bool EquipLookups::isEquipBetterForHero(std::string_view heroId, const EquipItem& a, const EquipItem& b) {
  // Tuples compare from left to right, so a field counts only if all before it are equal. An
  // exclusive piece of rarity 12 thus beats an ordinary one of rarity 14, whatever their scores.
  // Two equal ranks give false both ways.
  const auto rank = [heroId](const EquipItem& piece) {
    const EquipPrototype& prototype = piece.getPrototype();
    return std::tuple(prototype.isExclusiveFor(heroId), prototype.hasHaloTag(), piece.getRarity(), piece.getScore(),
                      piece.getTs());
  };
  return rank(a) > rank(b);
}

EquipItem* EquipLookups::getSuitableEquipForHero(std::string_view heroId, int position) const {
  if (!_heroLookups->hasHero(heroId)) return nullptr;
  // The search starts from the worn piece, so a spare one must be strictly better to displace it,
  // and a tie changes nothing.
  EquipItem* best = getEquipByPos(heroId, position);
  for (const auto& [uid, piece] : getEquipBagMap())
    if (piece->getPosition() == position && !piece->hasOwner() &&
        (!best || isEquipBetterForHero(heroId, *piece, *best)) && piece->canWearByHero(heroId))
      best = piece.get();
  // If `best` still has an owner, it is the worn piece that nothing has beaten, and there is
  // nothing to suggest.
  return best && !best->hasOwner() ? best : nullptr;
}

Value EquipLookups::calculateSuitableEquipsForHero(std::string_view heroId) const {
  // This becomes a map only when the first piece is set, which is what `canOneKeyWearByHero`
  // tests. A piece fits a single position, so no uid can come up twice.
  Value positions;
  for (const int position : HeroEquipType::kAll)
    if (const EquipItem* piece = getSuitableEquipForHero(heroId, position)) positions.set(piece->getUid(), position);
  return positions;
}

bool EquipLookups::hasEquipCanWearByPos(std::string_view heroId, int position) const {
  // This needs an empty position and `hasEquipCanReplaceByPos` a filled one, so the two are never
  // true together for the same position.
  return !getEquipByPos(heroId, position) && getSuitableEquipForHero(heroId, position);
}

bool EquipLookups::hasEquipCanReplaceByPos(std::string_view heroId, int position) const {
  return getEquipByPos(heroId, position) && getSuitableEquipForHero(heroId, position);
}

bool EquipLookups::hasEquipCanWearInBag(std::string_view heroId) const {
  return std::ranges::any_of(HeroEquipType::kAll, [&](int position) { return hasEquipCanWearByPos(heroId, position); });
}

// ---- levels

bool EquipLookups::hasSingleEquipCanUpLevel(std::string_view uid) const {
  const EquipItem* piece = getEquipByUid(uid);
  // The limit here is that of the present star, not the final one. At that limit the piece needs a
  // star before it can gain more levels.
  return piece && !piece->isMaxLevelByStar() && isOpen("Equip_LevelUp") &&
         _bagSystem->checkCostsEnough(piece->getUpLevelCosts());
}

bool EquipLookups::hasEquipCanUpLevelByPos(std::string_view heroId, int position, bool replaceFirst) const {
  // The search for a better piece runs only if `replaceFirst` is set and the level is affordable.
  return hasSingleEquipCanUpLevel(getEquipUidByPos(heroId, position).value_or("")) &&
         !(replaceFirst && hasEquipCanReplaceByPos(heroId, position));
}

bool EquipLookups::canOneKeyLvUpByHero(std::string_view heroId) const {
  // The costs of one level are summed before the check, because the pieces draw on the same items.
  // With 500 gold, two levels at 300 each are affordable one by one, but not together at 600. The
  // list stays empty if every piece is at its limit, or if the hero wears nothing, and the answer
  // is then false.
  Value price = Value::list();
  for (const auto& [id, piece] : getEquipList(heroId))
    if (!piece->isMaxLevelByStar()) addCosts(price, piece->getUpLevelCosts());
  return !price.empty() && _bagSystem->checkCostsEnough(price);
}

// ---- stars

bool EquipLookups::hasSingleEquipCanUpStar(std::string_view uid) const {
  const EquipItem* piece = getEquipByUid(uid);
  // A star needs the piece to be at the level limit of its present star, whereas a level needs it
  // to be below. So the same piece can never be ready for both.
  if (!piece || piece->isMaxStar() || !piece->isMaxLevelByStar() || !isOpen("Equip_StarUp")) return false;
  const auto isHeld = [this](const Value& cost) {
    return _bagSystem->checkCostEnough(cost["id"].text(), cost["amount"].asInt());
  };
  // Only these items may be missing, as long as they can be fetched now. The gold and the spare
  // piece or stone must already be held.
  const auto isWithinReach = [&](const Value& cost) { return isHeld(cost) || canGetEquipMaterial(cost["id"].text()); };
  const Value items = piece->getUpStarCostItem();
  return isHeld(piece->getUpStarCostGold()) && hasSingleEquipUpStarMaterial(uid) &&
         std::ranges::all_of(items.items(), isWithinReach);
}

bool EquipLookups::hasEquipCanUpStarByPos(std::string_view heroId, int position) const {
  return hasSingleEquipCanUpStar(getEquipUidByPos(heroId, position).value_or(""));
}

bool EquipLookups::canGetEquipMaterial(std::string_view itemId) const {
  // The energy must exceed the limit: with a limit of 60, a player with 60 gets false and one with
  // 61 goes on to the sources.
  if (_bagSystem->getPower() <= ConfigReader::getConfigValue("EquipStarPowerCondition").asInt(60)) return false;
  return std::ranges::any_of(
      ConfigReader::getDataByNameIdAndKey("Item", itemId, "Resource").items(),
      [this](const Value& id) { return isSourceAtHand(ConfigReader::getRecordById("ItemSource", id.asText())); });
}

// An elite point counts as a source only while it can be swept.
bool EquipLookups::isSourceAtHand(const Value& source) const {
  const UrlEntryManage::Link link = UrlEntryManage::resolveUrlWithUserData(source["URL"].text());
  if (!link || !link.entry->checkEnabled(*_bagSystem, link.params)) return false;
  // For other kinds of source, an enabled link is enough. The story is asked only about elite
  // points, and only after their link has passed.
  if (source["ResourceType"].text() != "STAGE_ELITE") return true;
  return getInjector()
      ->getInstance<story::StoryDirector>()
      ->ask("canSweepPoint", Value::list({link.params["pointId"]}))
      .isOn();
}

Value EquipLookups::getSubstitutiveItem(std::string_view equipId) {
  const EquipPrototype* prototype = EquipPrototype::find(equipId);
  // An unknown equipment id still gives a map, with an empty item id and an amount of 1.
  return Value::map({{"id", prototype ? prototype->getStoneId() : ""}, {"amount", 1}});
}

bool EquipLookups::hasSingleEquipUpStarMaterial(std::string_view uid) const {
  const EquipItem* piece = getEquipByUid(uid);
  if (!piece) return false;
  // One stone is enough. Otherwise another unworn copy is needed, and the piece itself is in that
  // count if nobody wears it. An unworn piece with one spare gives 2 > 1, but alone it gives 1 > 1
  // and fails; a worn piece with one spare gives 1 > 0.
  return _bagSystem->getItemCount(piece->getPrototype().getStoneId()) > 0 ||
         getEquipCountById(piece->getId(), true) > (piece->hasOwner() ? 0 : 1);
}

Value EquipLookups::listEquipUpStarMaterials(std::string_view uid, std::string_view equipId) const {
  std::vector<EquipItem*> pieces = getEquipListById(equipId);
  // The least worthy piece comes first, then the older one. The index settles what is still equal,
  // since this sort alone doesn't keep the order of ties.
  std::ranges::sort(pieces, {}, [](const EquipItem* piece) {
    return std::tuple(LeastMissed::getWorth(piece->getGrowth()), piece->getTs(), piece->getIndex());
  });
  Value materials = Value::list();
  // Worn pieces and the one being raised are never offered. Both passes use the same sorted list:
  // with spares worth 2, 5 and 9, of which `mayPick` refuses the last, and some stones, the result
  // is 2, 5, stone, 9.
  const auto addPieces = [&](bool mayBePicked) {
    for (const EquipItem* piece : pieces)
      if (!piece->hasOwner() && piece->getUid() != uid && LeastMissed::mayPick(piece->getGrowth()) == mayBePicked)
        materials.add(
            Value::map({{"id", piece->getUid()}, {"category", EquipStarUpMaterialType::kEquip}, {"amount", 1}}));
  };
  addPieces(true);
  Value stone = getSubstitutiveItem(equipId);
  // `hasCount` tells how many stones the player has, while `amount` stays at what one star-up
  // uses.
  if (const int64_t held = _bagSystem->getItemCount(stone["id"].text()); held >= stone["amount"].asInt())
    materials.add(stone.set("category", EquipStarUpMaterialType::kItem).set("hasCount", held));
  addPieces(false);
  return materials;
}

Value EquipLookups::getEquipUpStarMaterial(std::string_view uid, std::string_view equipId) const {
  // The order of the list decides this choice, so changing the order there also changes what is
  // proposed here.
  return listEquipUpStarMaterials(uid, equipId)[0];
}

// ---- the forge

EquipLookups::ForgeProblem EquipLookups::checkForge(std::string_view equipId) const {
  const Value& equipment = ConfigReader::getRecordById("EquipBase", equipId);
  const Value &heroId = equipment["HeroCondition"], &cost = equipment["LearnCost"];
  // The first problem found is the one reported, so an owned piece hides a missing hero, and a
  // missing hero hides a price that is too high.
  if (hasEquipById(equipId)) return ForgeProblem::kOwned;
  if (heroId.isOn() && !_heroLookups->hasHero(heroId.text())) return ForgeProblem::kHeroMissing;
  // Equipment without a `LearnCost` skips this check and can end as `kNone`. `checkEquipCanGet`
  // therefore asks for the cost first, or equipment that the forge doesn't offer would count as
  // ready to make.
  if (cost && _bagSystem->getItemCount(cost["id"].text()) < cost["amount"].asInt()) return ForgeProblem::kTooLittle;
  return ForgeProblem::kNone;
}

bool EquipLookups::checkEquipCanGet(std::string_view equipId) const {
  return ConfigReader::getDataByNameIdAndKey("EquipBase", equipId, "LearnCost") && canGetHeroEquip(equipId);
}

std::vector<std::string> EquipLookups::getCanGetEquipList() const {
  std::vector<std::string> ids;
  // Each call goes through the whole table, even when `hasEquipCanGetInBag` only wants to know
  // whether the list is empty.
  for (const auto& [id, equipment] : ConfigReader::getDataTable("EquipBase").entries())
    if (checkEquipCanGet(id)) ids.push_back(id);
  return ids;
}
