#pragma once

#include <map>
#include <set>

#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

class EntryRow;

// Before the server and his account are made, the calendar goes on to the weekday that was asked for.
struct FirstDay {
  FirstDay();
};

// The newcomer's days: at noon he goes through everything, at six and at nine he looks in for a meal and to spend his
// energy. Where he gets stuck the test fails, with a picture in build/shots/, and he starts the game anew.
class Routine : FirstDay, public Newcomer {
 protected:
  // On this one he stays away.
  static constexpr int kDayOff = 26;

  static Habits listAllHabits();

  void live(int days);
  // The log of so many days would bury what went wrong.
  void TearDown() override {}

  // The ways that he has gone. By the names of habits: on which days he kept them, and those of which something came.
  std::set<std::string_view> _met, _played;
  std::map<std::string_view, std::set<int>> _daysKept;

 private:
  static Habits listDailyHabits();

  void lookIn();
  void getOn();
  bool followAdvice();
  void doWhatIsLeftToday();
  void keepAll(const Habits& habits);
  void keep(const Habit& habit);
  void despiteGuides(const Callback<void()>& plan);
  std::vector<EntryRow> findWay(const Habit& habit);
  bool enter(const std::vector<EntryRow>& way);
  void writeDiary();
  void leaveStore(const std::string& file);
};

// A number from the environment.
int getSetting(const char* name, int usual = 0);
