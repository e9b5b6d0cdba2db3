#pragma once

#include <array>
#include <vector>

#include "foundation/Value.h"

// Challenges are refused in the last two.
enum class ClubArenaSeasonType { kOff = 0, kPrepare = 1, kFight = 2, kSleep = 3, kEnded = 4 };

// What ranks in the club arena are worth. `season` is a record of "ClubArenaSeason".
namespace ClubArenaRules {

inline constexpr int kLocked = 12801, kNoSuchTheme = 12802, kAsleep = 12803, kSeasonOver = 12807, kReportGone = 12816,
                     kRivalMoved = 12817;
inline constexpr int kHeroElsewhere = 51711, kNoFreeHero = 51712, kLastHero = 51713, kNoQuickPk = 51714,
                     kChallengesLeft = 51715;

// As much as the greatest listed rank that is not above it.
int64_t getRankScore(int64_t rank);

struct ScorePart {
  // Its place among the ranks that were given.
  size_t theme = 0;
  int64_t score = 0;
  double weight = 0;
};
// The best rank has the first weight. A rank of 0 is none.
std::vector<ScorePart> weighRanks(const Value& season, const std::vector<int64_t>& ranks);
int64_t getTotalScore(const Value& season, const std::vector<int64_t>& ranks);

// 1 is the highest stage, and also that of a score below every threshold.
int getStageIndex(const Value& season, int64_t score);
// Gold, diamonds and coins.
using TimeReward = std::array<double, 3>;
inline constexpr std::array kTimeRewardItems{"IR_Gold", "IR_Diamond", "IR_ClubArena"};
// Of a day, in the stage of that score.
TimeReward getTimeReward(const Value& season, int64_t score);
// What a player with that score gets: nothing before his first rank.
TimeReward getPlayersTimeReward(const Value& season, int64_t score);

struct Contender {
  int64_t rank = 0, combat = 0;
};
// Who stands better, or is far stronger, needn't watch the battle.
bool isQuickPk(Contender own, Contender rival);

}  // namespace ClubArenaRules
