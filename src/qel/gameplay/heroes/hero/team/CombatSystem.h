#pragma once

#include <string>
#include <vector>

#include "qel/rules/attributes/GameEnvType.h"
#include "vosk/Actor.h"

class DevelopSystem;

// The combat of teams, as modes show it.
class CombatSystem : public Actor {
 public:
  int64_t getSimpleTeamCombat(std::string_view teamType, std::string_view env = GameEnvType::kNormal) const;
  // Returns the hero's combat at their place in the active team, or 0 for a hero that the player doesn't own.
  int64_t getHeroCombatInTeam(std::string_view heroId, std::string_view env = GameEnvType::kNormal) const;

  // Runs the function, and lets the player have the attribute effects of these skills for as long as it runs.
  void createAttrEffect(const std::vector<std::string>& skillIds, const Callback<void()>& function) const;

 private:
  Inject<DevelopSystem> _developSystem{this};
};
