#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/campaign/stage/model/StageHeroPresent.h"
#include "qel/rules/stage/StageType.h"
#include "vosk/Injectable.h"

class StageService;
class StageSystem;

// The heroes who join the player on his way, one after another.
class HeroPresents : public Injectable {
 public:
  HeroPresents();

  void syncStageHeroPresent(const Value& presents);
  void syncDiffStageHeroPresent(const Value& presents);
  // The player has passed points; `wasWaiting` tells what `isWaiting` was before.
  void onPointsPassed(bool wasWaiting);

  // The first that isn't received.
  StageHeroPresent* getStageHeroPresent() const;
  // The same while its point isn't passed, but only once while the game runs.
  StageHeroPresent* getStageHeroPresentCompulsively();
  bool isWaiting() const;
  // Shown on the main stage.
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
