#pragma once

#include <map>
#include <string>
#include <vector>

class Record;

// Notes how the newcomer's days went, for the test and for whoever changes the numbers in the game tables.
class Diary {
 public:
  using Amounts = std::map<std::string, int64_t, std::less<>>;
  // How things stood on the evening of a day. `income` is what has come in since the last evening.
  struct Day {
    int number = 0, level = 0, heroes = 0;
    int64_t combat = 0;

    std::string lastPoint;
    // True if the next point of the story is open.
    bool hasOpenPoint = false;
    // True if all points of the story are won.
    bool isStoryOver = false;
    Amounts purses, income;
  };

  // A point of the campaign that the newcomer has lost.
  struct Hurdle {
    int defeats = 0, firstDay = 0;
    // The combat of the newcomer's best heroes in the last fight there.
    int64_t combat = 0;
    // The day of the win; 0 until then.
    int passedOnDay = 0;
  };

  // Call it after each touch. Adds what the player has gained and spent since the last call to the present habit's
  // sums. Returns the gains as text, or "" if there are none.
  std::string watch(const Record& player);
  void beginHabit(std::string_view name) { _source = _habit = name; }
  void beginPart(std::string_view name) { _source = _habit + "." + std::string(name); }
  void noteFight(const std::string& pointId, bool hasWon, int day, int64_t combat);
  void closeDay(Day day);

  const std::vector<Day>& getDays() const { return _days; }
  const std::map<std::string, Hurdle>& getHurdles() const { return _hurdles; }
  int getHeroesBeforeSecondMap() const { return _heroesBeforeSecondMap; }
  // Returns how many heroes the newcomer had at the end of that level.
  int getHeroesAtLevel(int level) const;
  int64_t getMeanIncome(std::string_view itemId, int firstDay, int lastDay) const;

  static std::string describe(const Day& day);
  // Returns what came in and what was spent on an average day, by habit.
  std::string describeSources() const;
  std::string describeHurdles() const;

 private:
  std::vector<Day> _days;
  Amounts _purses, _income;
  std::map<std::string, Amounts> _sources, _expenses;
  std::map<std::string, Hurdle> _hurdles;
  std::map<int, int> _heroesAtLevel;
  int _heroesBeforeSecondMap = 0;
  std::string _habit, _source = "prologue";
};
