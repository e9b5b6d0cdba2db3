/*
 * Turns the config entries of one stage into rewards, takes over their states and lists what they
 * contain. The rate is the key throughout: the server's states and `getRewardByRate` both find a
 * reward by it.
 */
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactStageReward.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/rules/RewardType.h"

Value ArtifactReward::listContent() const {
  Value content = ConfigReader::getDataByNameIdAndKey("Reward", id, "Content");
  if (!logId.empty()) content.add(Value::map({{"amount", 1}, {"type", RewardType::kResearchLog}, {"code", logId}}));
  return content;
}

ArtifactStageReward::ArtifactStageReward(int stage, const Value& entries) : _stage(stage) {
  for (const Value& entry : entries.items()) {
    // A photo whose record does not exist is treated as none, so `listContent` will not add an
    // entry that leads nowhere.
    const bool hasPhoto = entry["log"] && ConfigReader::getRecordById("ArtifactLog", entry["log"].text());
    _rewardArray.push_back({.rate = entry["Rate"].asInt32(),
                            .id = entry["Reward"].asText(),
                            .logId = hasPhoto ? entry["log"].asText() : "",
                            .index = static_cast<int>(_rewardArray.size()) + 1});
  }
}

void ArtifactStageReward::synchronize(const Value& states) {
  // The rate serves as a text key, so the reward for 50 percent reads "50". A reward without a
  // state in the data keeps its present one.
  for (ArtifactReward& reward : _rewardArray)
    if (const Value& state = states[std::to_string(reward.rate)])
      reward.synchronize(static_cast<ArtifactRewardState>(state.asInt()));
}

const ArtifactReward* ArtifactStageReward::getRewardByRate(int rate) const {
  const auto found = std::ranges::find(_rewardArray, rate, &ArtifactReward::rate);
  // The pointer leads into `_rewardArray`, so it must not outlive this object.
  return found == _rewardArray.end() ? nullptr : &*found;
}
