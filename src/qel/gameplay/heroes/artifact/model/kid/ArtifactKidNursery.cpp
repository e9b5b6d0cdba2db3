/*
 * Holds one kid list per category and passes updates, deletions and searches on to them. Each list
 * gets the part of the data under its category's key. The time for going abroad, the news mark and
 * the tour event are updated beside the lists.
 */
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKidNursery.h"

ArtifactKidNursery::ArtifactKidNursery(const BasePlayer* player) { initKidList(player); }

void ArtifactKidNursery::initKidList(const BasePlayer* player) {
  // The first `category` is the map's key, the second goes to the list's constructor. `getKidList`
  // uses `at`, which throws for a category that was not added here.
  for (ArtifactKidCategory category : KidRules::kCategories) _map.try_emplace(category, category, player);
}

void ArtifactKidNursery::synchronize(const Value& data) {
  for (auto& [category, list] : _map) list.synchronize(data[KidRules::getKey(category)]);
  _abroadTime = data["studyAbroadCd"].asInt(_abroadTime);
  // Without `newDuos` the mark stays; an empty `newDuos` clears it.
  if (data.has("newDuos")) _hasNews = !data["newDuos"].empty();
  syncTourRecord(data["tourRecord"]["breakRecord"]);
}

void ArtifactKidNursery::syncDel(const Value& deleted) {
  for (auto& [category, list] : _map) list.syncDel(deleted[KidRules::getKey(category)]);
}

void ArtifactKidNursery::delKidByUid(std::string_view uid) {
  for (auto& [category, list] : _map) list.removeKid(uid);
}

ArtifactKid* ArtifactKidNursery::getKidByUid(std::string_view uid) const {
  for (const auto& [category, list] : _map)
    if (ArtifactKid* kid = list.getKidByUid(uid)) return kid;
  return nullptr;
}

bool ArtifactKidNursery::isKidListFull(ArtifactKidCategory category) const {
  const ArtifactKidList& list = getKidList(category);
  if (category != ArtifactKidCategory::kEngaged) return list.isListFull();
  // With 5 seats, 3 duos and 2 graduates looking for a partner, 5 <= 3 + 2 holds and the list is
  // full.
  return list.getSlotCount() <= list.getKidCount() + getPublishingCount();
}
