#pragma once

#include "server/features/contests/clubArena/ClubArenaLadder.h"

// Fights between players' teams in a theme of the club arena, and each person's last reports.
namespace ClubArenaFights {

// The request by which a townsman attacks a person: {arenaType, rid}.
inline constexpr int kRaidOperation = 41701;

// Fights a battle. Changes the ranks, pays the attacker, and lets `tell` run once the attacker has had the time to
// watch it. Returns the report: {reportId, themeId, isAttackerWin, reward, isFirstRank, attackerInfo,
// attackerRankResult, attackerRankRaise} and the last three for the defender.
Value fight(ClubArenaLadder& ladder, std::string_view theme, Record& attacker, Record& defender);
// Called when the attacker has had the time to watch the battle: tells the defender.
void tell(GameServer& server, const Value& news);
// Fights a battle only for its report. No rank changes.
void stage(ClubArenaLadder& ladder, std::string_view theme, Record& attacker, Record& defender);
// Returns the player's reports, the newest first.
Value listReports(const Record& player);

}  // namespace ClubArenaFights
