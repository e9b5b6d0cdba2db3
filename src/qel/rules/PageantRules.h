#pragma once

#include <string>

enum class BeautyPageantSeasonState { kForeshow, kCompete, kShow, kShut };
enum class BeautyPageantPKState { kClose, kStart, kVote, kSleep, kOver };
enum class BeautyPageantPKResult { kDefault, kWin, kLose };

namespace BeautyPageantPlayerSide {
enum : int { kPlayerA = 1, kPlayerB };
}
namespace BeautyPageantRankCategory {
enum : int { kPerson = 1, kServer };
}
namespace strategyStatus {
enum : int { notReached, canGet, alreadyGet };
}

// What game and server agree on about the pageant, the fans clubs and the beauty guide.
namespace PageantRules {

inline constexpr int kSides[] = {BeautyPageantPlayerSide::kPlayerA, BeautyPageantPlayerSide::kPlayerB};
inline constexpr int kNewsPush = 7520;
inline constexpr int kGuards = 7;
inline constexpr int64_t kMostPresents = 999;
inline constexpr int kMemberSlots = 4;

// The times at which the steps of a round begin: its two heroines are presented, the vote opens, the result is shown,
// and all is over.
struct RoundTimes {
  int64_t start = 0, vote = 0, sleep = 0, over = 0;

  BeautyPageantPKState getStateAt(int64_t time) const {
    using enum BeautyPageantPKState;
    return time < start ? kClose : time < vote ? kStart : time < sleep ? kVote : time < over ? kSleep : kOver;
  }
};

// Returns the id of the leaderboard of a heroine's fans in one round.
inline std::string getFansId(const std::string& heroId, const std::string& roundId) { return heroId + "-" + roundId; }

// Returns the id in "FlowerFan" for a member of a fans club: a hero with this rarity and star.
inline std::string getFanId(int64_t rarity, int64_t star) {
  return "FFC_" + std::to_string(rarity) + "_" + std::to_string(star);
}

}  // namespace PageantRules
