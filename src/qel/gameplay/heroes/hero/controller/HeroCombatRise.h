#pragma once

#include <map>
#include <optional>
#include <string>

#include "vosk/Injectable.h"

class DevelopSystem;
class HeroLookups;
class Node;

// What a hero's combat was before a request, so that the screen can show how it rose. A fall shows nothing.
class HeroCombatRise : public Injectable {
 public:
  // Before the request. What a hero would have can stand for what he has.
  void saveHeroCombat(std::string_view heroId, std::optional<int64_t> previewCombat = {});
  std::optional<int64_t> getHeroCombatCahce(std::string_view heroId) const;
  // After its success: shows the rise in the view, once, and gives its node.
  Node* checkCombatChange(std::string_view heroId, Node* view, std::optional<int64_t> previewCombat = {});

 private:
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  std::map<std::string, int64_t, std::less<>> _combats;
};
