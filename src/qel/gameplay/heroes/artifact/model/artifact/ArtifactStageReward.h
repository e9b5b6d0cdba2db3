#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/artifact/ArtifactKinds.h"

// A reward for reaching `rate` percent of the levels of an artifact's stage.
struct ArtifactReward {
  int rate = 0;
  // `id` is a record of "Reward". `logId` is a record of "ArtifactLog", or "" if no photo comes with the reward.
  std::string id, logId;
  // The place among the rewards of the stage, from 1.
  int index = 0;
  ArtifactRewardState state = ArtifactRewardState::kNotGet;

  void synchronize(ArtifactRewardState newState) { state = newState; }
  // Returns what the reward contains, with the photo at the end.
  Value listContent() const;
};

// All rewards of one stage of an artifact.
class ArtifactStageReward {
 public:
  ArtifactStageReward(int stage, const Value& entries);
  // Takes over the rewards' states, by rate.
  void synchronize(const Value& states);

  int getStage() const { return _stage; }
  const std::vector<ArtifactReward>& getRewardArray() const { return _rewardArray; }
  const ArtifactReward* getRewardByRate(int rate) const;

 private:
  int _stage;
  std::vector<ArtifactReward> _rewardArray;
};
