#pragma once

#include <optional>
#include <string>
#include <vector>

#include "vosk/Injectable.h"

class DevelopSystem;
class HeroLookups;

// The order of the heroes on the hero screen: first those that the player can compose, then the active team, the other
// owned ones, and the rest. It is kept until it is cleared, so that no hero changes places while the player raises
// them.
class StrengthenOrder : public Injectable {
 public:
  const std::vector<std::string>& getOwnHeroIdsInStrengthen();
  const std::vector<std::string>& getTotalHeroIdsInStrengthen();
  void clearIdsInStreng();

 private:
  std::vector<std::string> sort(std::vector<std::string> heroIds) const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  std::optional<std::vector<std::string>> _ownIds, _totalIds;
};
