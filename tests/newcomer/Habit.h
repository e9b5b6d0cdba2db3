#pragma once

#include <string_view>
#include <vector>

class Newcomer;

// What the newcomer does with one feature, once its entry is open.
struct Habit {
  // The way from the home screen: the id of a row of "HomeEntry", and after a dot that of a card of its hub or of a
  // house of the club. If it is empty, the habit begins on the home screen.
  std::string_view way;
  // Plays the habit. It begins behind the entry and may end on any screen. Sooner or later, the server must have done
  // something for it (`Newcomer::act`).
  void (*play)(Newcomer& me);
  // The habit's name. Where several habits go the same way, each needs one of its own.
  std::string_view name = way;
  // A row of "UnlockSystem" that must be open too, or "" if the way is enough.
  std::string_view feature;
  // The number of days with this habit by which the server must have done something for it.
  size_t patienceDays = 4;
};

using Habits = std::vector<Habit>;

// The functions `of...` return the habits of a file or a part of it, in the order in which the newcomer keeps them.
namespace habits {

Habits ofAdventure();
// What the newcomer does only if the advice after a defeat leads there.
Habits ofAdvice();
Habits ofCampaign();
Habits ofChallenges();
Habits ofClaiming();
Habits ofClub();
Habits ofCompany();
Habits ofContests();
Habits ofEvents();
Habits ofHeroes();
Habits ofLongGoals();

Habits ofSideGrowth();
Habits ofSpendingEnergy();
Habits ofTrade();

// Call it on the embattle screen. Chooses the best heroes and begins the fight.
void lineUpAndFight(Newcomer& me);
// Like `lineUpAndFight`, but only saves the team and leaves.
void lineUp(Newcomer& me);

}  // namespace habits
