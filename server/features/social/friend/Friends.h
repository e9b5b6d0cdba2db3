#pragma once

#include "server/core/Call.h"

// Which players are friends, and which have blocked each other.
namespace Friends {

enum Code { kNotOneself = 52530, kBlockedByHim, kBlockedByMe };

std::vector<std::string> getAll(const Record& player);
inline bool areFriends(const Record& player, std::string_view rid) { return player["friends"].has(rid); }
inline bool hasBlocked(const Record& player, std::string_view rid) { return player["blackList"].has(rid); }

// Returns `Players::describe` with topHeroesCombat, online (1 or 0) and lastOfflineTime.
Value describe(GameServer& server, const std::string& rid);

// Returns the player whose rid the request holds in that field. Refuses the request if there is none, or if it is the
// caller.
Ref<Record> requireOther(Call& call, std::string_view field);
// Like `requireOther`, for a private line, an application or an invitation: also refuses the request if one of the two
// has blocked the other.
Ref<Record> requireReachable(Call& call, std::string_view field);

}  // namespace Friends
