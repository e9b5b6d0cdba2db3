#pragma once

#include "server/core/Call.h"

// Who is whose friend, and who wants to hear nothing of whom.
namespace Friends {

enum Code { kNotOneself = 52530, kBlockedByHim, kBlockedByMe };

std::vector<std::string> getAll(const Record& player);
inline bool areFriends(const Record& player, std::string_view rid) { return player["friends"].has(rid); }
inline bool hasBlocked(const Record& player, std::string_view rid) { return player["blackList"].has(rid); }

// `Players::describe` with topHeroesCombat, online (1 or 0) and lastOfflineTime.
Value describe(GameServer& server, const std::string& rid);

// The other player whose rid the field holds; refuses when there is none.
Ref<Record> requireOther(Call& call, std::string_view field);
// The same for a private line, an application or an invitation: also refuses when either has blocked the other.
Ref<Record> requireReachable(Call& call, std::string_view field);

}  // namespace Friends
