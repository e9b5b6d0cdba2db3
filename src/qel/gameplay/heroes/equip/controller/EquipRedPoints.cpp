/*
 * Decides where equipment red points appear, and which kinds of piece in the bag's list are still
 * marked as new. Red points are not stored: they come from the inherited lookups, asked for one
 * piece, one position, one hero or the main team, and narrowed by unlocked features and hero
 * ownership. What the player has already seen is kept on the device in `UserDefaults`, under keys
 * that contain the player's id. The bag's list reads those marks to put new kinds first, and marks
 * them as seen through the same keys.
 */
#include "qel/gameplay/heroes/equip/controller/EquipRedPoints.h"

#include <algorithm>
#include <tuple>

#include "engine/files/UserDefaults.h"
#include "foundation/Format.h"
#include "foundation/TimeUtil.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

// The id goes into the keys below, so that players who share a device keep separate marks.
std::string EquipRedPoints::getRid() const { return _developSystem->getPlayer()->getRid(); }

bool EquipRedPoints::canCheckRedPoint(std::string_view heroId) const {
  // An empty hero id passes with only the feature check. The star-up feature also gates
  // `hasRedPointByLevel`, in addition to the level feature that the level check itself needs.
  return isOpen("Equip_StarUp") && (heroId.empty() || _heroLookups->hasHero(heroId));
}

bool EquipRedPoints::hasRedPointByLevel(std::string_view heroId) const {
  return canCheckRedPoint(heroId) && hasRedPointByHeroIdWithFilters(heroId, {EquipRedPointFilter::kLevel});
}

bool EquipRedPoints::hasRedPointByStar(std::string_view heroId, const Value& extraData) const {
  // Only the home page's event brings in the time of the last visit. Other callers get the star
  // red point even if the tab was opened today. Days are compared by `kGameDay`, with the server's
  // time as now.
  if (extraData["evn"].text() == HeroRedPointEvn::kHome &&
      TimeUtil::isSameDay(GameServerAgent::remoteTimestamp(), UserDefaults::getInt(EquipFlags::kTabOpenedAt + getRid()),
                          kGameDay))
    return false;
  return canCheckRedPoint(heroId) && hasRedPointByHeroIdWithFilters(heroId, {EquipRedPointFilter::kStar});
}

bool EquipRedPoints::getRedPointByHeroId(std::string_view heroId, const Value& extraData) const {
  return hasRedPointByLevel(heroId) || hasRedPointByStar(heroId, extraData);
}

bool EquipRedPoints::getRedPointByType(std::string_view heroId, EquipViewType type) const {
  if (type == EquipViewType::kLevel) return hasRedPointByLevel(heroId);
  // Types other than level and star never have a red point.
  return type == EquipViewType::kStar && hasRedPointByStar(heroId);
}

bool EquipRedPoints::hasSingleEquipRedPointByLevel(std::string_view heroId, std::string_view uid) const {
  // The hero only has to be owned; whether this hero wears the piece isn't checked. Unlike
  // `hasRedPointByLevel`, this doesn't ask for the star-up feature.
  return _heroLookups->hasHero(heroId) && hasSingleEquipCanUpLevel(uid);
}

bool EquipRedPoints::hasSingleEquipRedPointByStar(std::string_view heroId, std::string_view uid) const {
  return _heroLookups->hasHero(heroId) && hasSingleEquipCanUpStar(uid);
}

bool EquipRedPoints::getSingleEquipRedPointByType(std::string_view heroId, std::string_view uid,
                                                  EquipViewType type) const {
  if (type == EquipViewType::kLevel) return hasSingleEquipRedPointByLevel(heroId, uid);
  return type == EquipViewType::kStar && hasSingleEquipRedPointByStar(heroId, uid);
}

bool EquipRedPoints::hasSingleEquipRedPointByHeroId(std::string_view heroId, std::string_view uid) const {
  return hasSingleEquipRedPointByLevel(heroId, uid) || hasSingleEquipRedPointByStar(heroId, uid);
}

bool EquipRedPoints::hasReason(std::string_view heroId, int position, EquipRedPointFilter reason) const {
  switch (reason) {
    case EquipRedPointFilter::kWear: return hasEquipCanWearByPos(heroId, position);
    case EquipRedPointFilter::kReplace: return hasEquipCanReplaceByPos(heroId, position);
    // `replaceFirst` is left out, so a level still counts when a better piece is waiting in the
    // bag.
    case EquipRedPointFilter::kLevel: return hasEquipCanUpLevelByPos(heroId, position);
    case EquipRedPointFilter::kStar: return hasEquipCanUpStarByPos(heroId, position);
  }
  return false;
}

bool EquipRedPoints::hasSingleEquipRedPointByPos(std::string_view heroId, int position) const {
  // A suitable piece covers both an empty position and a replacement. Levels don't count here, so
  // a piece that can only be levelled up gives no red point.
  return getSuitableEquipForHero(heroId, position) || hasEquipCanUpStarByPos(heroId, position);
}

bool EquipRedPoints::hasSingleEquipRedPointInStrengthen(std::string_view heroId, int position, bool isForAll) const {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  // Without `isForAll`, only a hero with a battle position above 0 can have the red point.
  return isOpen("Hero_Soul") && hero && (isForAll || hero->getBattlePos() > 0) &&
         hasSingleEquipRedPointByPos(heroId, position);
}

bool EquipRedPoints::hasRedPointByHeroId(std::string_view heroId) const {
  // No ownership check is needed, because the lookups find nothing to wear or raise for a hero
  // whom the player doesn't own.
  return std::ranges::any_of(HeroEquipType::kAll,
                             [&](int position) { return hasSingleEquipRedPointByPos(heroId, position); });
}

bool EquipRedPoints::hasRedPointByHeroIdWithFilters(std::string_view heroId, Filters filters) const {
  // One reason at one position is enough, and the search stops there. An empty set of filters
  // gives false.
  for (const int position : HeroEquipType::kAll)
    for (const EquipRedPointFilter reason : filters)
      if (hasReason(heroId, position, reason)) return true;
  return false;
}

bool EquipRedPoints::isTrueInMainTeam(const Callback<bool(std::string_view heroId)>& test) const {
  const Team* team = _developSystem->getTeamBook()->activeTeam(TeamType::kMain);
  // Without an active main team the answer is false, and heroes outside that team are never
  // tested.
  return team && std::ranges::any_of(team->getMemberHeroes(), [&](const Hero* hero) { return test(hero->getId()); });
}

// Stars don't count on a day on which the player has opened the equipment tab, where they are shown.
bool EquipRedPoints::hasRedPointByHomeEquipEnter() const {
  return isTrueInMainTeam([this](std::string_view heroId) {
    // Only empty positions count here, not replacements. This part doesn't depend on the star-up
    // feature or on the last visit to the tab.
    return hasRedPointByHeroIdWithFilters(heroId, {EquipRedPointFilter::kWear}) ||
           hasRedPointByStar(heroId, Value::map({{"evn", HeroRedPointEvn::kHome}}));
  });
}

bool EquipRedPoints::hasLevelUpByHomeEquipEnter() const {
  return isTrueInMainTeam([this](std::string_view heroId) {
    // This goes straight to the filters and so passes by `canCheckRedPoint`; the level feature is
    // the only unlock it needs.
    return hasRedPointByHeroIdWithFilters(heroId, {EquipRedPointFilter::kLevel});
  });
}

std::string EquipRedPoints::getStarUpKey(std::string_view heroId, std::string_view equipId, EquipViewType type) const {
  // The parts are joined without separators: hero "H1", equipment "E2", player "77" and `kStar`,
  // which is 2, give "H1E2getSpecialStarUpFlag772". Changing the format or the numbers of
  // `EquipViewType` would lose the values already stored.
  return StringFormat("{}{}getSpecialStarUpFlag{}{}", heroId, equipId, getRid(), static_cast<int>(type));
}

int64_t EquipRedPoints::getSpecialStarUpFlag(std::string_view heroId, std::string_view equipId,
                                             EquipViewType type) const {
  return UserDefaults::getInt(getStarUpKey(heroId, equipId, type));
}

void EquipRedPoints::setSpecialStarUpFlag(std::string_view heroId, std::string_view equipId, EquipViewType type) {
  // The flag holds the server's time of the latest call, not just a yes or no.
  UserDefaults::setInt(getStarUpKey(heroId, equipId, type), GameServerAgent::remoteTimestamp());
}

// ---- the bag's list

std::string EquipRedPoints::getSeenKey(std::string_view equipId) const {
  // The key has the equipment's id and not the uid, so all pieces of a kind share one mark.
  return StringFormat("Equipment_isNewGetGroup_{}_{}", equipId, getRid());
}

bool EquipRedPoints::isNewGetEquipItem(std::string_view uid) const {
  const EquipItem* piece = getEquipByUid(uid);
  return piece && !UserDefaults::getFlag(getSeenKey(piece->getId()));
}

void EquipRedPoints::setNewGetEquipItem(std::string_view uid, bool isSeen) {
  // The check also guarantees that the piece exists, which the dereference relies on, and avoids
  // writing again for a kind already seen.
  if (isNewGetEquipItem(uid)) UserDefaults::setFlag(getSeenKey(getEquipByUid(uid)->getId()), isSeen);
}

void EquipRedPoints::setAllBagNewGetEquip(EquipSlotBtnType slot) {
  // With three pieces of one kind, the first call sets the shared mark and the other two find
  // nothing left to do.
  for (const EquipItem* piece : getBagCacheListInView(slot)) setNewGetEquipItem(piece->getUid(), true);
}

bool EquipRedPoints::hasNewGetEquipInBag() const {
  return std::ranges::any_of(getEquipBagMap(), [this](const auto& entry) { return isNewGetEquipItem(entry.first); });
}

std::vector<EquipItem*> EquipRedPoints::getBagCacheListInView(EquipSlotBtnType slot, std::string_view heroId) const {
  return getEquipBag()->getEquips([&](const EquipItem& piece) {
    // The cast works because the buttons from `kWeapon` to `kOther` have the numbers 1 to 4 of the
    // positions, so the two enums must stay in step. An empty hero id leaves out the test for the
    // hero.
    return (slot == EquipSlotBtnType::kAll || piece.getPosition() == static_cast<int>(slot)) &&
           (heroId.empty() || piece.canWearByHero(heroId));
  });
}

std::vector<EquipItem*> EquipRedPoints::getBagListInView(EquipSlotBtnType slot, EquipSortType sort,
                                                         std::string_view heroId) const {
  std::vector<EquipItem*> pieces = getBagCacheListInView(slot, heroId);
  // The marks are read once for each kind before sorting, so the comparisons needn't read
  // `UserDefaults`. Every kind has its entry by then, and the lookups in the sort add none.
  std::map<const EquipPrototype*, bool> isSeen;
  for (const EquipItem* piece : pieces)
    if (!isSeen.contains(&piece->getPrototype())) isSeen[&piece->getPrototype()] = !isNewGetEquipItem(piece->getUid());
  std::ranges::sort(pieces, {}, [&](const EquipItem* piece) {
    // The sort is ascending, so negative numbers put the higher rarity and level first. Rarity 13
    // at level 5 gives {-13, -5} and comes before {-12, -30}; with `kLevel` the swap makes them
    // {-5, -13} and {-30, -12}, and the second leads.
    std::pair<int64_t, int64_t> order{-piece->getRarity(), -piece->getLevel()};
    if (sort == EquipSortType::kLevel) std::swap(order.first, order.second);
    if (sort == EquipSortType::kDate) order = {piece->getTs(), 0};
    // False sorts before true, so new kinds lead whatever the chosen order. The index settles ties
    // and keeps the list from changing between calls.
    return std::tuple(isSeen[&piece->getPrototype()], order, piece->getIndex());
  });
  return pieces;
}
