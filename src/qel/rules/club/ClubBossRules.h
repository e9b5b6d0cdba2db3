#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// What game and server must agree on about the club's boss.
namespace ClubBossRules {

inline constexpr int kPush = 7420;
// Result codes. Each is also the key of the text that the player sees.
inline constexpr int kClubTooLow = 52101, kJustJoined = 52102, kLikedAlready = 52103, kAllHeroesFought = 52104;

// A boss's health is told in ten-thousandths.
inline constexpr int64_t kFullHealth = 10000;
inline constexpr int kHoursToSettleIn = 24;

// Returns the ids of "ClubStagePoint" in the order in which the bosses are fought.
std::vector<std::string> makeChain();
// Returns the health in ten-thousandths, rounded up, so that only a dead boss has 0.
int64_t toHpPct(int64_t health, int64_t fullHealth);
// True if the damage has gone beyond an entry of `ProgressPoint`. Exactly as much isn't enough.
bool isBeyond(double progressPoint, int64_t hpPct);
// Returns the key of a point's progress reward in the map of taken rewards. `index` counts from 1. The key of the
// reward for passing the point is the point's id.
std::string getProgressKey(std::string_view pointId, size_t index);

// True if the player has been in the club for long enough. In a player's first club that is so at once, in any other
// after a day.
bool hasSettledIn(int64_t now, int64_t lastJoinTime, int64_t joinedClubCount);
// True if the boss is open on the calendar day of `now`, which begins at midnight.
bool isOpenDay(int64_t now);
bool isOpen(int64_t now);
// Returns the time at which the clock shows `clock` on the day of `now`.
int64_t getTimeToday(int64_t now, std::string_view clock);

}  // namespace ClubBossRules
