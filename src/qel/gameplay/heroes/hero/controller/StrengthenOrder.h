#pragma once

#include <optional>
#include <string>
#include <vector>

#include "vosk/Injectable.h"

class DevelopSystem;
class HeroLookups;

// The order of the heroes on the hero screen: those who can be composed, the fielded, the other owned ones, the rest.
// It stands until it is cleared, so that nobody changes his place while the player raises him.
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
