#pragma once

#include "qel/gameplay/campaign/stage/model/SurprisePoint.h"
#include "vosk/Actor.h"

// Counts the hidden surprises that the player has taken.
class SurprisePointSystem : public Actor {
 public:
  const SurprisePoint& getSurprisePoints() const { return _surprises; }
  void syncSurprisePoints(const Value& continueDiamondInfos) { _surprises.sync(continueDiamondInfos); }
  void syncDiff(std::string_view, const Value& data) override { syncSurprisePoints(data); }

 private:
  SurprisePoint _surprises;
};
