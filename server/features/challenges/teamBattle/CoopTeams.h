#pragma once

#include "qel/rules/challenge/TeamBattleRules.h"
#include "server/core/GameServer.h"
#include "server/core/Record.h"

// The teams of the team battle. They are records of the kind "battleTeam", and end with the day.
//   {captainId, rivalId, quickEnter, buffIds, isCalling, players: rid to member}
// A member is {index, heroId, quality, skinId, heroCombat, level, nickName, passStages, isLent, hero}. If `isLent` is
// set, the team has only borrowed the hero, and the owner hasn't joined it. Despite its name, `quickEnter` is 1 if
// quick joiners may not enter.
namespace CoopTeams {

enum Code {
  kInNoTeam = 13180,
  kInATeam,
  kTeamEnded = TeamBattleRules::kTeamEnded,
  kTeamFull,
  kHeroInTeam,
  kNotCaptain,
  kRunDone,
  kNotLent
};

// Returns null if the team has ended.
Ref<Record> find(GameServer& server, const std::string& teamId);
// Returns the team that the player has joined, or null. `require` refuses the call instead.
Ref<Record> of(const Record& player);
Ref<Record> require(const Record& player);

Ref<Record> found(Record& captain, const std::string& rivalId, const std::string& heroId);
// Returns a team that quick joiners may enter and that has room for the player, or null. A team with a friend or club
// mate comes first, even if the player must bring another hero than `heroId`. Other teams must lack that hero.
Ref<Record> findOpen(const Record& player, const std::string& rivalId, const std::string& heroId);
// Returns the wanted hero, or if the team has that one already, the player's strongest hero whom it lacks. If there is
// none, it is the wanted hero all the same.
std::string chooseHero(const Record& team, const Record& player, const std::string& wanted);
// True if the other player is a friend or club mate, and not one of the townsfolk.
bool isCompanion(const Record& player, const std::string& rid);
void join(Record& team, Record& player, const std::string& heroId);
// Puts a hero into a slot, in place of any other hero of the same owner. Refuses a hero whom the team has already.
void seat(Record& team, const Record& owner, const std::string& heroId, int64_t slot, bool isLent);
// Takes the player out of the team. If it was the captain, the next person becomes captain. Without any person the team
// ends.
void leave(Record& team, Record& player);
void endAll(GameServer& server);

bool hasHero(const Record& team, std::string_view heroId);
bool isSlotFree(const Record& team, int64_t slot);
// Returns the heroes of all members, as hero id to record.
Value getHeroes(const Record& team);

}  // namespace CoopTeams
