/*
 * Collects an album's photos and taken rewards, and works out from them what can be claimed. The
 * number of photos held is compared with the steps in the config, while the reward list tells
 * which steps are done. Both only grow through `synchronize`.
 */
#include "qel/gameplay/heroes/artifact/model/log/ArtifactLog.h"

#include <algorithm>

#include "engine/drawing/Picture.h"
#include "foundation/Log.h"

void ArtifactLog::synchronize(const Value& data) {
  for (const auto& [count, taken] : data["alReward"].entries()) _rewardList.set(count, taken);
  // A photo must be listed in the album's config to be added, so unknown ids are logged and don't
  // count towards rewards. A photo already held is updated in place.
  for (const auto& [recordId, record] : data["artiLogDetail"].entries())
    if (std::ranges::count(getResearchLog().items(), recordId, &Value::text) > 0)
      _recordList.try_emplace(recordId, recordId).first->second.synchronize(record);
    else
      logWarning("[ERROR!]套图结构出错，在相册[{}]下找不到相片[{}]", _id, recordId);
}

std::optional<ArtifactLog::Cover> ArtifactLog::getCover() const {
  if (_recordList.empty()) return std::nullopt;
  // The cover may show a photo that the player lacks; holding any photo of the album is enough.
  const std::string path = ConfigReader::getDataByNameIdAndKey("ArtifactLog", _config["Cover"].text(), "Pic").asText();
  if (!Pictures::exists(path)) return std::nullopt;
  return Cover{path, static_cast<float>(_config["Scale"].asNumber(1))};
}

ArtifactLogRecord* ArtifactLog::getRecordById(std::string_view recordId) {
  const auto found = _recordList.find(recordId);
  return found == _recordList.end() ? nullptr : &found->second;
}

bool ArtifactLog::hasNewLog() const {
  return std::ranges::any_of(_recordList, [](const auto& entry) { return entry.second.hasNewTag(); });
}

bool ArtifactLog::canClaimReward() const {
  // Steps are keyed by count as text. With steps 3 and 6 and 4 photos, only step 3 is reached, and
  // it can be claimed until `_rewardList` has the key "3".
  return std::ranges::any_of(getCollectReward().entries(), [this](const Value::Entry& step) {
    return Value(step.key).asInt() <= getUnlockedLogCount() && !hasRewardReceived(step.key);
  });
}

bool ArtifactLog::hasGetAllReward() const {
  // Also true for an album without reward steps, as `all_of` holds for an empty range.
  return std::ranges::all_of(getCollectReward().entries(),
                             [this](const Value::Entry& step) { return hasRewardReceived(step.key); });
}
