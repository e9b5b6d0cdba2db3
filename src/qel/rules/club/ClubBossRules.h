#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// What game and server must agree on about the club's boss.
namespace ClubBossRules {

inline constexpr int kPush = 7420;
// Each is also the key of the text that the player sees.
inline constexpr int kClubTooLow = 52101, kJustJoined = 52102, kLikedAlready = 52103, kAllHeroesFought = 52104;

// A boss's health is told in ten-thousandths.
inline constexpr int64_t kFullHealth = 10000;
inline constexpr int kHoursToSettleIn = 24;

// The ids of "ClubStagePoint", in the order in which they are fought.
std::vector<std::string> makeChain();
// Rounded up: only a dead boss has 0.
int64_t toHpPct(int64_t health, int64_t fullHealth);
// Whether the damage has gone beyond an entry of `ProgressPoint`; just as much isn't enough.
bool isBeyond(double progressPoint, int64_t hpPct);
// In the map of taken rewards; `index` from 1. That of the pass reward is the point's id.
std::string getProgressKey(std::string_view pointId, size_t index);

// In his first club at once, in any other after a day.
bool hasSettledIn(int64_t now, int64_t lastJoinTime, int64_t joinedClubCount);
// By the calendar day, which begins at midnight.
bool isOpenDay(int64_t now);
bool isOpen(int64_t now);
// That time of day, on the day of `now`.
int64_t getTimeToday(int64_t now, std::string_view clock);

}  // namespace ClubBossRules
