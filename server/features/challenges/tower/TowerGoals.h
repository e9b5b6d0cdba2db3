#pragma once

#include "server/features/challenges/tower/TowerClimber.h"

// What climbing adds up to: scores, the player's count of what the phase asks for (`TowerPhase::Goal`), the achievement
// for that count, and the rewards.
namespace TowerGoals {

// What the player has just done in the tower.
struct Feat {
  int floors = 0, boxes = 0, flawlessWins = 0, stars = 0;
  int64_t score = 0;
  std::vector<std::string> beatenHeroes;
};
// Adds a feat to the player's scores and to the phase's count, and updates the leaderboards.
void note(TowerClimber& climber, const Feat& feat);
// Updates the count that the game shows for this phase. If the phase counts scores, the club's score and rank are
// shown, too.
void showStanding(TowerClimber& climber);
Value describeCount(const TowerPhase& phase, int64_t count);

// Adds an achievement for each phase of a season, with nothing reached yet. `ofSeason` is any of its phases.
void openAchievements(TowerClimber& climber, const TowerPhase& ofSeason);
// Sets the player's count in a phase. Marks its achievement as reached if the count suffices.
void setCount(TowerClimber& climber, const TowerPhase& phase, int64_t count);

// The `take...` functions mark rewards as taken and return them as a list, which the caller must pay. `takeAchievement`
// and `takeScoreReward` refuse a reward that isn't reached or was taken before.
Value takeAchievement(TowerClimber& climber, int64_t seasonId, std::string_view phaseId);
Value takeScoreReward(TowerClimber& climber, const Value& step);
Value takeAchievementsBefore(TowerClimber& climber, int64_t seasonId);
Value takeScoreRewards(TowerClimber& climber);

}  // namespace TowerGoals
