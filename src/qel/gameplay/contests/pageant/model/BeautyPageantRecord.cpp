/*
 * Keeps a fixed row of guards, one per rank, and merges partial data about them, the player's
 * worship and the event's config. Guards are filled by rank first; later updates find them by the
 * rid stored then.
 */
#include "qel/gameplay/contests/pageant/model/BeautyPageantRecord.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/rules/RankType.h"

BeautyPageantRecord::BeautyPageantRecord(const std::string& id) {
  for (int rank = 1; rank <= kRankLength; ++rank) _guardList.emplace_back(rank);
  loadConfig(id);
}

void BeautyPageantRecord::loadConfig(const std::string& id) {
  // An empty or unchanged id keeps the loaded config, so partial data without an id can't wipe it.
  if (id.empty() || id == _id) return;
  _id = id;
  _config = ConfigReader::getRecordById("CrossBusiness", id)["CrossConfig"];
}

void BeautyPageantRecord::synchronize(const Value& data) {
  loadConfig(data["crossBusinessId"].asText());
  if (const Value& entries = data["lastRankWorship"])
    for (BeautyPageantGuard& guard : _guardList) {
      // Ranks count from 1 and entries from 0. A missing entry empties the rank but leaves its old
      // player's data.
      const Value& entry = entries[guard.getRank() - 1];
      guard.synchronize(entry);
      guard.setOccupied(!entry.isNothing());
    }
  _hasLeftReward = data["canReceiveReward"].asFlag(_hasLeftReward);
  _isPermanent = data["lastFlower"].asFlag(_isPermanent);
  if (const Value& rids = data["playerWorshipRids"][std::to_string(RankType::kBeautyPageantThrone)]) {
    // The list of worshipped players is replaced rather than merged, but only when the data bring
    // one.
    _worshipped.clear();
    for (const Value& rid : rids.items()) _worshipped.insert(rid.asText());
  }
  // Must follow the guards' update above, since the records are matched by rid. Their counts
  // override those just taken over.
  for (const auto& [rid, record] : data["rankWorship"]["records"].entries()) {
    setGuardWorship(rid, record["receiveTimes"]);
    setGuardModelId(rid, record["queenId"].text());
  }
}

BeautyPageantGuard* BeautyPageantRecord::getGuardByRid(std::string_view rid) {
  for (BeautyPageantGuard& guard : _guardList)
    if (!rid.empty() && guard.getRid() == rid) return &guard;
  return nullptr;
}

void BeautyPageantRecord::setGuardWorship(std::string_view rid, const Value& count) {
  if (BeautyPageantGuard* guard = getGuardByRid(rid)) guard->setWorshipCount(count);
}

void BeautyPageantRecord::setGuardModelId(std::string_view rid, std::string_view modelId) {
  if (BeautyPageantGuard* guard = getGuardByRid(rid)) guard->setModelId(modelId);
}

int64_t BeautyPageantRecord::getWorshipLimit() const { return ConfigReader::getConfigValue("Goddess_Respect").asInt(); }
