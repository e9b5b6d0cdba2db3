#pragma once

#include <map>
#include <string>
#include <vector>

class Record;

// How the newcomer's days went.
class Diary {
 public:
  using Amounts = std::map<std::string, int64_t, std::less<>>;
  // As it stood in the evening.
  struct Day {
    int number = 0, level = 0, heroes = 0;
    int64_t combat = 0;

    std::string lastPoint;
    // The next main point is open to him.
    bool hasOpenPoint = false;
    // He has won them all.
    bool isStoryOver = false;
    Amounts purses, income;
  };

  // A point of the campaign that he has lost.
  struct Hurdle {
    int defeats = 0, firstDay = 0;
    // His own at the last defeat.
    int64_t combat = 0;
    // 0 until he has passed it.
    int passedOnDay = 0;
  };

  // After each touch: what has grown is income, of the habit that he is in. Tells it.
  std::string watch(const Record& player);
  void beginHabit(std::string_view name) { _source = _habit = name; }
  void beginPart(std::string_view name) { _source = _habit + "." + std::string(name); }
  void noteFight(const std::string& pointId, bool hasWon, int day, int64_t combat);
  void closeDay(Day day);

  const std::vector<Day>& getDays() const { return _days; }
  const std::map<std::string, Hurdle>& getHurdles() const { return _hurdles; }
  int getHeroesBeforeSecondMap() const { return _heroesBeforeSecondMap; }
  // By the time he left it.
  int getHeroesAtLevel(int level) const;
  int64_t getMeanIncome(std::string_view itemId, int firstDay, int lastDay) const;

  static std::string describe(const Day& day);
  // Of an average day, by habit: what came, and what went.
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
