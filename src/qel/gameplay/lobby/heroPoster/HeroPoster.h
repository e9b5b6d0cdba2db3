#pragma once

#include "foundation/Value.h"

// Who stands on the home screen, in which look, and who could.
class HeroPoster {
 public:
  // Maps are merged; "unset" lists keys that go.
  void synchronize(const Value& data);

  // Empty when none is chosen.
  std::string getCurrentHeroID() const { return _record["currentPosterId"].asText(); }
  std::string getCurrentBattleModel() const { return _record["currSkinId"].asText(); }
  // By hero id.
  const Value& getUnlockHeroList() const { return _record["activatedPosters"]; }

 private:
  Value _record;
};
