#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/artifact/ArtifactKinds.h"

// What is given at so many percent of a stage's levels.
struct ArtifactReward {
  int rate = 0;
  // A record of "Reward"; and one of "ArtifactLog", where a photo comes with it.
  std::string id, logId;
  // From 1.
  int index = 0;
  ArtifactRewardState state = ArtifactRewardState::kNotGet;

  void synchronize(ArtifactRewardState newState) { state = newState; }
  // The photo last.
  Value listContent() const;
};

class ArtifactStageReward {
 public:
  ArtifactStageReward(int stage, const Value& entries);
  // Rate to state.
  void synchronize(const Value& states);

  int getStage() const { return _stage; }
  const std::vector<ArtifactReward>& getRewardArray() const { return _rewardArray; }
  const ArtifactReward* getRewardByRate(int rate) const;

 private:
  int _stage;
  std::vector<ArtifactReward> _rewardArray;
};
