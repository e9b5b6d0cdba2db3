#pragma once

#include "server/features/challenges/tower/TowerClimber.h"

// What climbing adds up to: scores, the phase's count with its achievement, and the rewards for both.
namespace TowerGoals {

// What he has just done.
struct Feat {
  int floors = 0, boxes = 0, flawlessWins = 0, stars = 0;
  int64_t score = 0;
  std::vector<std::string> beatenHeroes;
};
// Also onto the leaderboards.
void note(TowerClimber& climber, const Feat& feat);
// His count in this phase, and in a phase of clubs where his club stands.
void showStanding(TowerClimber& climber);
Value describeCount(const TowerPhase& phase, int64_t count);

// One for each phase of that season, none reached.
void openAchievements(TowerClimber& climber, const TowerPhase& ofSeason);
// Reaches the achievement, if it is enough.
void setCount(TowerClimber& climber, const TowerPhase& phase, int64_t count);

// These mark as taken and give the list of rewards; the first two refuse what isn't reached, or was taken.
Value takeAchievement(TowerClimber& climber, int64_t seasonId, std::string_view phaseId);
Value takeScoreReward(TowerClimber& climber, const Value& step);
Value takeAchievementsBefore(TowerClimber& climber, int64_t seasonId);
Value takeScoreRewards(TowerClimber& climber);

}  // namespace TowerGoals
