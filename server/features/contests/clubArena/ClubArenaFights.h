#pragma once

#include "server/features/contests/clubArena/ClubArenaLadder.h"

// Battles between the teams of a theme, and each person's last reports.
namespace ClubArenaFights {

// A townsman attacks a person: {arenaType, rid}.
inline constexpr int kRaidOperation = 41701;

// Ranks move, the attacker is paid, the defender is told once he has seen it. Gives the report: {reportId, themeId,
// isAttackerWin, reward, isFirstRank, attackerInfo, defenderInfo, and of each his ...RankResult and ...RankRaise}.
Value fight(ClubArenaLadder& ladder, std::string_view theme, Record& attacker, Record& defender);
void tell(GameServer& server, const Value& news);
// For the report alone.
void stage(ClubArenaLadder& ladder, std::string_view theme, Record& attacker, Record& defender);
// The newest first.
Value listReports(const Record& player);

}  // namespace ClubArenaFights
