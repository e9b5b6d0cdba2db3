#pragma once

#include "qel/gameplay/campaign/stage/model/SurprisePoint.h"
#include "vosk/Actor.h"

// Keeps how often the player has taken the hidden surprises: rewards that a server may hide in the game. The sample
// server has none.
class SurprisePointSystem : public Actor {
 public:
  const SurprisePoint& getSurprisePoints() const { return _surprises; }
  void syncSurprisePoints(const Value& continueDiamondInfos) { _surprises.sync(continueDiamondInfos); }
  void syncDiff(std::string_view, const Value& data) override { syncSurprisePoints(data); }

 private:
  SurprisePoint _surprises;
};
