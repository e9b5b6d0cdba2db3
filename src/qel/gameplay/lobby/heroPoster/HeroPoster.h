#pragma once

#include "foundation/Value.h"

// The hero and the look that the player has chosen for the home screen, and the heroes that can be chosen.
class HeroPoster {
 public:
  // Takes over changes of the player's data. In each map, the list "unset" names keys that are removed.
  void synchronize(const Value& data);

  // Returns "" if the player has chosen none.
  std::string getCurrentHeroID() const { return _record["currentPosterId"].asText(); }
  std::string getCurrentBattleModel() const { return _record["currSkinId"].asText(); }
  // Returns the heroes that can be chosen, by hero id.
  const Value& getUnlockHeroList() const { return _record["activatedPosters"]; }

 private:
  Value _record;
};
