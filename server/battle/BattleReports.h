#pragma once

#include <string>
#include <vector>

#include "server/battle/FoughtBattle.h"
#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// Reports by which battles can be watched again. A report keeps teams, seeds and inputs. The records that the game
// shows are made when somebody watches.
namespace BattleReports {

// How a report is kept.
struct Terms {
  // The rids of the players who may watch it. If there is none, everybody may.
  std::vector<std::string> watchers;
  // The days after which the report is dropped; 0 to keep it until `drop`.
  int64_t keepDays = 7;
  // When the battle was fought, in server seconds; 0 means now.
  int64_t foughtAt = 0;
  // The mode's own data, such as its `gameEnv`, names and ranks.
  Value info;
};

// Saves a report of one match. Most matches are a single battle; where there are several, each is one of its `courses`.
// Returns the report's id.
std::string keep(GameServer& server, const std::vector<FoughtBattle>& courses, const Terms& terms);
// From now on everybody may watch the report, for example because it was shared in the chat.
void publish(GameServer& server, const std::string& id);
void drop(GameServer& server, const std::string& id);

// Returns the report's `info` with `reportId` and `recordTime`, or `Value()` if the report is gone.
Value findInfo(GameServer& server, const std::string& id);
bool mayWatch(const Record& player, const std::string& id);
// Returns the report's info with `courses`, each in the form of the game's `BattleReplay`: {records, playersInfo
// {challenger, defender}, result, winners, statist}. Refuses the request if the report is gone, isn't for this player,
// or is so old that this version of the server would fight the battle differently.
Value watch(const Record& player, const std::string& id);
// Returns a battle in the form of one of the `courses` from `watch`, for a battle that needs no report.
Value record(const FoughtBattle& fought);

// Runs when a player who was attacked may hear of the battle: as soon as the attacker has had the time to watch it, or
// at once if one of the townsfolk attacked. The key is the mode's `gameEnv`. `news` is what the mode gave to
// `tellWhenSeen`.
inline const ServerHook<void(GameServer& server, const Value& news)> kSeen{"BattleReports::kSeen",
                                                                           HookName::kOneForEachKey};
// Puts the news off until the attacker has had the time to watch these courses, and then runs `kSeen`.
void tellWhenSeen(const Record& attacker, const std::vector<FoughtBattle>& courses, std::string_view gameEnv,
                  const Value& news);
// Runs `kSeen` for all news that are due. The server calls it each second.
void tellSeen(GameServer& server);

// Drops the reports whose `keepDays` are over. The server calls it once a day.
void dropExpired(GameServer& server);

}  // namespace BattleReports
