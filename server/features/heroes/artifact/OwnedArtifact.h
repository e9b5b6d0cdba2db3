#pragma once

#include "qel/rules/artifact/ArtifactGrowth.h"
#include "server/core/Call.h"

// One of a player's artifacts, "develop.artifacts". Each step refuses the call where it isn't allowed, and writes the
// artifact as a whole with all that follows: lock, progress, rewards, souls, the points on offer.
class OwnedArtifact : public ArtifactGrowth {
 public:
  OwnedArtifact(Record& player, std::string_view id);
  // The call's `artifactId`.
  explicit OwnedArtifact(Call& call);

  // Breaks the seal, or reaches the next stage.
  void raiseStage();
  // No more feeds than fill the level.
  void feed(int64_t feeds);
  void raisePoint(const std::string& pointId);
  // Gives what was fed in this stage.
  Value reset();
  void enterHarem();
  void setSoul(const std::string& soulId, bool isLit);
  // Those that are ready in these stages; with a rate only that one.
  Value claimRewards(int firstStage, int lastStage, int rate = 0);

  int64_t getCharm() const { return _data["charm"].asInt(); }
  // Opens the way for one that is still sealed, as soon as its condition holds.
  void renewSeal();
  // For shares and tests: to that level at no cost, with its rewards waiting. A stage that is full stays full.
  void raiseTo(int level);

 private:
  bool areMet(const Value& groups) const;
  void beginStage(int stage);
  // For a reset to give back.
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
