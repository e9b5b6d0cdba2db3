#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/campaign/stage/model/StageHeroPresent.h"
#include "vosk/Injectable.h"

class StageService;
class StageSystem;

// The heroes who join the player on his way, one after another.
class HeroPresents : public Injectable {
 public:
  explicit HeroPresents(const StageSystem* stages);

  void sync(const Value& presents);
  void syncDiff(const Value& presents);
  // The player has passed points; `wasWaiting` tells what `isWaiting` was before.
  void onPointsPassed(bool wasWaiting);

  // The first that isn't received.
  StageHeroPresent* getNext() const;
  // The same while its point isn't passed, but only once while the game runs.
  StageHeroPresent* getNextToUrge();
  bool isWaiting() const;
  bool canReceive(std::string_view presentId) const;
  bool isReceived(std::string_view presentId) const;
  void request(const std::string& presentId, Callback<void(const Value& rewards)> callback);

 private:
  StageHeroPresent* find(std::string_view presentId) const;

  Inject<StageService> _service{this};
  // It owns this.
  const StageSystem* _stages;
  std::vector<Ref<StageHeroPresent>> _presents;
  std::string _urgedId;
};
