/*
 * Builds one entry per config record, sorts them once, and then updates them in place or sums them
 * up.
 */
#include "qel/gameplay/contests/pageant/guide/BeautyStrategyList.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"

BeautyStrategyList::BeautyStrategyList() {
  for (const auto& [id, config] : ConfigReader::getDataTable("FlowerStrategy").entries()) _entries.emplace_back(config);
  // The guide's cards address entries by index, so this order also decides which heroine gets
  // which card.
  std::ranges::sort(_entries, {}, &BeautyStrategyEntry::getSort);
}

void BeautyStrategyList::sync(const Value& infos) {
  for (BeautyStrategyEntry& entry : _entries) entry.sync(infos[entry.getHeroId()]);
}

// Returns null for an unknown id. The pointer leads into the vector, so it holds only while no
// entries are added or removed.
BeautyStrategyEntry* BeautyStrategyList::getStrategyById(std::string_view id) {
  const auto found = std::ranges::find(_entries, id, &BeautyStrategyEntry::getHeroId);
  return found == _entries.end() ? nullptr : &*found;
}

BeautyStrategyList::Progress BeautyStrategyList::getStrategyCount() const {
  Progress progress;
  for (const BeautyStrategyEntry& entry : _entries) {
    progress.reached += entry.getHeartCount();
    progress.total += std::ssize(entry.getStatusList());
  }
  return progress;
}

// Counts only rewards ready to take; an unlocked page not yet seen is reported by
// hasNewBeautyUnlock.
bool BeautyStrategyList::hasRedPoint() const {
  return std::ranges::any_of(_entries, &BeautyStrategyEntry::hasRewardRedPoint);
}

bool BeautyStrategyList::hasNewBeautyUnlock() const {
  return std::ranges::any_of(_entries, &BeautyStrategyEntry::getIsNew);
}
