#pragma once

#include "qel/rules/artifact/ArtifactGrowth.h"
#include "server/core/Call.h"

// One of a player's artifacts, "develop.artifacts". Each step refuses the request if it isn't allowed. Otherwise it
// saves the artifact as a whole, with all that follows: lock, progress, rewards, souls, and the points on offer.
class OwnedArtifact : public ArtifactGrowth {
 public:
  OwnedArtifact(Record& player, std::string_view id);
  // Takes the artifact that the request names in `artifactId`.
  explicit OwnedArtifact(Call& call);

  // Breaks the seal, or begins the next stage.
  void raiseStage();
  // Feeds the artifact that many times, or fewer if its level is full before.
  void feed(int64_t feeds);
  void raisePoint(const std::string& pointId);
  // Begins the present stage anew, for diamonds. Gives the player what was fed in it, and returns that.
  Value reset();
  void enterHarem();
  void setSoul(const std::string& soulId, bool isLit);
  // Gives the player the rewards that are ready in these stages, and returns them. With a `rate`, gives only the reward
  // for that percentage of the stage. Refuses the request if there is none, or if one has no room in the bag.
  Value claimRewards(int firstStage, int lastStage, int rate = 0);

  int64_t getCharm() const { return _data["charm"].asInt(); }
  // Lets the player break the seal of a sealed artifact, if its conditions are now met.
  void renewSeal();
  // For `Shares` and tests: raises the artifact to that level at no cost. Its rewards wait to be claimed. If the level
  // fills a stage, the next stage isn't begun.
  void raiseTo(int level);

 private:
  bool areMet(const Value& groups) const;
  void beginStage(int stage);
  // Notes what was fed, so that `reset` can give it back.
  void noteFed(const Value& itemId, int64_t amount);
  void addLevel(const std::string& pointId);
  void setLevel(int level);
  std::vector<std::string> listOpenPoints() const;
  void renewOffer();
  void renewRewards();
  void renewSouls();
  void set(std::string_view key, Value value);
  void save();

  Record& _player;
  Value _data;
};
