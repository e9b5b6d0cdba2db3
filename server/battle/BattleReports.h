#pragma once

#include <string>
#include <vector>

#include "server/battle/FoughtBattle.h"
#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// Battles to be watched again. A report keeps teams, seeds and inputs; the records are made when somebody watches.
namespace BattleReports {

struct Terms {
  // Who may watch; nobody named: everybody.
  std::vector<std::string> watchers;
  // 0: until it is dropped.
  int64_t keepDays = 7;
  // 0: now.
  int64_t foughtAt = 0;
  // The mode's own: its `gameEnv`, names, ranks.
  Value info;
};

// Of one battle, or the courses of a match. Gives its id.
std::string keep(GameServer& server, const std::vector<FoughtBattle>& courses, const Terms& terms);
// From now on everybody may watch it: it was shared in the chat, or is on a board.
void publish(GameServer& server, const std::string& id);
void drop(GameServer& server, const std::string& id);

// Its `info` with `reportId` and `recordTime`; nothing when it is gone.
Value findInfo(GameServer& server, const std::string& id);
bool mayWatch(const Record& player, const std::string& id);
// The info with `courses`, each as the game's `BattleReplay` takes it: {records, playersInfo {challenger, defender},
// result, winners, statist}. Refuses a report that is gone, or is not for him.
Value watch(const Record& player, const std::string& id);
// One such course, of a battle that needs no report.
Value record(const FoughtBattle& fought);

// Whoever was attacked hears how it went when the attacker has had the time to watch it; at once from townsfolk, who
// don't. Key: the mode's `gameEnv`; `news` is what the mode gave.
inline const ServerHook<void(GameServer& server, const Value& news)> kSeen{"BattleReports::kSeen",
                                                                           HookName::kOneForEachKey};
void tellWhenSeen(const Record& attacker, const std::vector<FoughtBattle>& courses, std::string_view gameEnv,
                  const Value& news);
// The server does so each second.
void tellSeen(GameServer& server);

// The server does so once a day.
void dropExpired(GameServer& server);

}  // namespace BattleReports
