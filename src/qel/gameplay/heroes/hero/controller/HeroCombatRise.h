#pragma once

#include <map>
#include <optional>
#include <string>

#include "vosk/Injectable.h"

class DevelopSystem;
class HeroLookups;
class Node;

// Remembers a hero's combat from before a request, so that the screen can show how it rose. A fall isn't shown.
class HeroCombatRise : public Injectable {
 public:
  // Call it before the request. `previewCombat`, if given, is remembered instead of the hero's present combat.
  void saveHeroCombat(std::string_view heroId, std::optional<int64_t> previewCombat = {});
  std::optional<int64_t> getHeroCombatCahce(std::string_view heroId) const;
  // Call it after the request has succeeded. If the combat rose, shows that once in the view and returns the node that
  // shows it. Otherwise returns null.
  Node* checkCombatChange(std::string_view heroId, Node* view, std::optional<int64_t> previewCombat = {});

 private:
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  std::map<std::string, int64_t, std::less<>> _combats;
};
