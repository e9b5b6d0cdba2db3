/*
 * Keeps kids in maps by uid, updates them from the server's data and answers questions about the
 * whole list. An update creates a kid the first time its uid appears and afterwards changes the
 * same object. Leaving a kid out of an update doesn't remove it; that takes `syncDel` or
 * `removeKid`. Whatever depends on power takes the present time from the caller.
 */
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKidList.h"

#include <algorithm>
#include <tuple>

#include "qel/gameplay/player/develop/model/BasePlayer.h"

namespace {

ArtifactKid* findKidIn(const ArtifactKidMap& kids, std::string_view uid) {
  const auto found = kids.find(uid);
  return found == kids.end() ? nullptr : found->second.get();
}

// Returns the kid's rank for sorting; the smallest comes first.
std::tuple<bool, bool, bool, int64_t> rankKid(const ArtifactKid& kid, int64_t now) {
  // False sorts before true, so each flag is false for the kids that go first. A named kid below
  // the top level that can be taught gets {true, true, false, ...} and stands after one at the top
  // level, {true, false, true, ...}. Times are negated to put the newest first: -200 comes before
  // -100.
  if (kid.getCategory() == ArtifactKidCategory::kGrowing)
    return {kid.hasName(), !kid.isMaxLevel(), !kid.canBeTutored(now), -kid.getCreateTime()};
  const bool isEngaged = kid.getCategory() == ArtifactKidCategory::kEngaged;
  return {false, false, false, isEngaged ? -kid.getEngageTime() : -kid.getGraduateTime()};
}

}  // namespace

void ArtifactKidList::synchronize(const Value& data) {
  _slot.synchronize(data);
  syncKids(data["babys"]);
}

void ArtifactKidList::syncKids(const Value& kids) {
  for (const auto& [uid, record] : kids.entries()) {
    // For a new uid this inserts a null entry, which must be filled before anything else walks the
    // map, since the other methods dereference every entry.
    Ref<ArtifactKid>& kid = _kidMap[uid];
    if (!kid) kid = createKid(record["configId"].text(), uid);
    // A new kid starts as `kGraduated`, and `rankKid` chooses its rule by category, so the list's
    // own category has to be set.
    kid->setCategory(_category);
    kid->synchronize(record);
  }
}

Ref<ArtifactKid> ArtifactKidList::createKid(std::string_view configId, std::string_view uid) const {
  if (_category == ArtifactKidCategory::kGrowing) return make<ArtifactGrowingKid>(configId, uid);
  if (_category == ArtifactKidCategory::kGraduated) return make<ArtifactGraduatedKid>(configId, uid);
  // The class decides which extra data `synchronize` reads, so it must match the category. Any
  // category other than the two above gets the engaged class.
  return make<ArtifactEngagedKid>(configId, uid);
}

void ArtifactKidList::syncDel(const Value& deleted) {
  // Only the keys count here; the values beside them are not looked at.
  for (const auto& [uid, mark] : deleted["babys"].entries()) removeKid(uid);
}

// An unknown uid is no error: nothing is erased.
void ArtifactKidList::removeKid(std::string_view uid) { _kidMap.erase(std::string(uid)); }

ArtifactKid* ArtifactKidList::getKidByUid(std::string_view uid) const { return findKidIn(_kidMap, uid); }

std::vector<Ref<ArtifactKid>> ArtifactKidList::getSortedKidList(int64_t now) const {
  std::vector<Ref<ArtifactKid>> kids;
  for (const auto& [uid, kid] : _kidMap) kids.push_back(kid);
  // Kids of equal rank stay in the order of their uids.
  std::ranges::stable_sort(kids, {}, [now](const Ref<ArtifactKid>& kid) { return rankKid(*kid, now); });
  return kids;
}

// Asks for the player's level on each call, so the count follows a level-up without a new
// `synchronize`.
int ArtifactKidList::getSlotCount() const { return _slot.getCount(_player->getLevel()); }

bool ArtifactKidList::hasKidCanBeTutored(int64_t now) const {
  return std::ranges::any_of(_kidMap, [now](const auto& entry) { return entry.second->canBeTutored(now); });
}

int ArtifactKidList::getPublishingCount() const {
  if (_category != ArtifactKidCategory::kGraduated) return 0;
  return static_cast<int>(
      std::ranges::count_if(_kidMap, [](const auto& entry) { return entry.second->isPublishing(); }));
}

bool ArtifactKidList::hasRedPoint(int64_t now) const {
  return std::ranges::any_of(_kidMap, [now](const auto& entry) { return entry.second->hasRedPoint(now); });
}

void ArtifactFellowList::synchronize(const Value& fellows) {
  for (const Value& record : fellows.items()) {
    // Fellows are keyed by the `babyUid` inside the record, as they come in a plain list and not
    // as a map by uid.
    Ref<ArtifactKid>& fellow = _kidMap[record["babyUid"].asText()];
    if (!fellow) fellow = make<ArtifactKidFellow>(record["configId"].text(), record["babyUid"].text());
    fellow->synchronize(record);
  }
}

ArtifactKid* ArtifactFellowList::getKidByUid(std::string_view uid) const { return findKidIn(_kidMap, uid); }
