#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/campaign/stage/model/StageHeroPresent.h"
#include "qel/rules/stage/StageType.h"
#include "vosk/Injectable.h"

class StageService;
class StageSystem;

// The hero presents: heroes who join the player for passing certain points, one after another.
class HeroPresents : public Injectable {
 public:
  HeroPresents();

  void syncStageHeroPresent(const Value& presents);
  void syncDiffStageHeroPresent(const Value& presents);
  // Called when the player's stages have changed. `wasWaiting` is what `isWaiting` returned before.
  void onPointsPassed(bool wasWaiting);

  // Returns the first hero present that the player hasn't received, or null if there is none.
  StageHeroPresent* getStageHeroPresent() const;
  // Returns the next hero present if its point isn't passed yet, but only once for each until the game restarts.
  // Otherwise returns null.
  StageHeroPresent* getStageHeroPresentCompulsively();
  // True if the player can take the next hero present.
  bool isWaiting() const;
  // True for the main stage while a hero present can be taken. False for all other stages, which don't show them.
  bool hasPresentRed(StageType type) const { return type == StageType::kMain && isWaiting(); }
  bool hasHeroPresentRedPoint(std::string_view presentId) const;
  bool isHeroPresentReceivedById(std::string_view presentId) const;
  void requestHeroPresent(const std::string& presentId, Callback<void(const Value& rewards)> callback);

 private:
  StageHeroPresent* find(std::string_view presentId) const;

  Inject<StageService> _service{this};
  Inject<StageSystem> _stageSystem{this};
  std::vector<Ref<StageHeroPresent>> _presents;
  std::string _urgedId;
};
