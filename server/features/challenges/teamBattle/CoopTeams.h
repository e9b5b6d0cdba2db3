#pragma once

#include "qel/rules/challenge/TeamBattleRules.h"
#include "server/core/GameServer.h"
#include "server/core/Record.h"

// The teams of the team battle: records of the kind "battleTeam", which end with the day.
//   {captainId, rivalId, quickEnter, buffIds, isCalling, players: rid to member}
// A member is {index, heroId, quality, skinId, heroCombat, level, nickName, passStages, isLent, hero}. A lent one is
// only a hero: his owner knows nothing of the team.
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

// Null when it has ended.
Ref<Record> find(GameServer& server, const std::string& teamId);
// The one that he has joined.
Ref<Record> of(const Record& player);
Ref<Record> require(const Record& player);

Ref<Record> found(Record& captain, const std::string& rivalId, const std::string& heroId);
// One that takes quick joiners and has room for him. A friend or club mate who waits comes first, whichever hero he
// then brings; elsewhere it is the wanted one. Null when there is none.
Ref<Record> findOpen(const Record& player, const std::string& rivalId, const std::string& heroId);
// The wanted hero, or, when that one is in the team, the strongest of his others who isn't.
std::string chooseHero(const Record& team, const Record& player, const std::string& wanted);
// A friend or club mate who is a person.
bool isCompanion(const Record& player, const std::string& rid);
void join(Record& team, Record& player, const std::string& heroId);
// Puts that hero of his into a slot, or in place of the one he has there. Refuses a hero who is in the team.
void seat(Record& team, const Record& owner, const std::string& heroId, int64_t slot, bool isLent);
// The next person becomes captain; without one the team ends.
void leave(Record& team, Record& player);
void endAll(GameServer& server);

bool hasHero(const Record& team, std::string_view heroId);
bool isSlotFree(const Record& team, int64_t slot);
// Hero id to record, of all members.
Value getHeroes(const Record& team);

}  // namespace CoopTeams
