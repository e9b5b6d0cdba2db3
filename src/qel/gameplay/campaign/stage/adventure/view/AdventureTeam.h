#pragma once

#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/model/Player.h"

// The team that meets the adventure's next boss.
namespace AdventureTeam {

// Returns the next boss's own team. If that is empty it is the first boss's team, and if that is empty too, the main
// team.
inline const Team& find(const AdventureStage& adventure) {
  const TeamBook& book = *adventure.getPlayer()->getTeamBook();
  for (const std::string_view type :
       {AdventureRules::getTeamType(adventure.getCurrentPoint().getBossIndex()), TeamType::kAdventure})
    if (const Team& team = *book.getTeam(type); !team.getMembers().empty()) return team;
  return *book.getTeam(TeamType::kMain);
}

inline std::string getLeaderModelId(const AdventureStage& adventure) {
  const std::vector<Hero*> heroes = find(adventure).getMemberHeroes();
  return heroes.empty() ? "" : heroes.front()->getIconInfo()["modelId"].asText();
}

}  // namespace AdventureTeam
