#pragma once

#include <string_view>
#include <vector>

class Newcomer;

// What the newcomer does with one feature, once its entry is open to him.
struct Habit {
  // The id of a row of "HomeEntry", and after a dot that of a card of its hub or a house of the club. Empty: he begins
  // on the home screen.
  std::string_view way;
  // Begins behind the entry and may end anywhere. Sooner or later something must come of it: `Newcomer::act`.
  void (*play)(Newcomer& me);
  // Where several habits go the same way.
  std::string_view name = way;
  // A row of "UnlockSystem" that it waits for, beside those of its way.
  std::string_view feature;
  // Something must have come of it after so many days.
  size_t patienceDays = 4;
};

using Habits = std::vector<Habit>;

// By the file that has them, each in the order in which he does them.
namespace habits {

Habits ofAdventure();
// What he does only when a defeat's advice sends him there.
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

// On the embattle screen: his best heroes, and into the fight.
void lineUpAndFight(Newcomer& me);
// The same, but he only saves them and leaves.
void lineUp(Newcomer& me);

}  // namespace habits
