#pragma once

#include <span>
#include <string>
#include <vector>

#include "foundation/Random.h"
#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// The computer's players, who fill rivals, boards, clubs and friend lists. They are the same in every store. Each is an
// ordinary player, made when `findPlayer` first asks for him, with the share of every feature (`Shares::kTownsfolk`).
namespace Townsfolk {

// What is known of one without his record.
struct Townsman {
  std::string rid, nickname;
  int level = 0;
  // The club that he begins in; empty for some fifty.
  std::string clubId;
};

// The twenty weakest have this level and two heroes, so that a newcomer can beat somebody.
inline constexpr int kLowestLevel = 5;

bool isOne(std::string_view rid);
// The weakest first.
std::span<const Townsman> getAll();
// Null for anybody else.
const Townsman* find(std::string_view rid);

// So many different ones, by chance among those nearest.
std::vector<std::string> drawNearLevel(int64_t level, size_t count, Random& random = Random::shared());
std::vector<std::string> drawNearCombat(GameServer& server, int64_t combat, size_t count,
                                        Random& random = Random::shared());

// Always the same numbers for the same three, so that what they have reached is a function of the clock:
// `getRandom(rid, "tower", season.run).random(80, 120)`.
Random getRandom(std::string_view id, std::string_view topic, int64_t period = 0);

// After so many seconds he sends this request, through the same handler and checks as a person; also if the server
// stops meanwhile. If it is refused, nothing happens. What he is about to do anyway he does once.
void askLater(GameServer& server, const std::string& rid, int64_t seconds, int operation, const Value& params = {});
// What they were about to ask with that parameter has become pointless.
void dropRequests(GameServer& server, int operation, std::string_view name, const Value& param);

// Their dozen clubs, records of the kind "club": {name, members: rid to {joinTime}}, the strongest member first. A
// member's own record has `playerClub` {clubId, name}.
std::vector<Ref<Record>> getClubs(GameServer& server);

// Makes all of them in a new store, so that nobody's first look at a board has to. For programs, as they start.
void moveIn(GameServer& server);
// The same bit by bit, between a game's frames: the next ones, the strongest first. False once all are in.
bool moveSomeIn(GameServer& server, int count);
bool haveMovedIn(GameServer& server);
// One has arrived: the time to work out of him what ranking all will need.
inline const ServerHook<void(Record& townsman)> kArrived{"Townsfolk::kArrived"};
// All have moved in: the time to rank them, which no player should wait for.
inline const ServerHook<void(GameServer& server)> kMovedIn{"Townsfolk::kMovedIn"};

// The server calls these.
Ref<Record> findOrMake(GameServer& server, const Townsman& townsman);
void sendDueRequests(GameServer& server);

}  // namespace Townsfolk
