#pragma once

#include <map>
#include <set>

#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

class EntryRow;

// Sets the clock before the server and the account are made: NEWCOMER_START days after the Saturday on which tests
// begin.
struct FirstDay {
  FirstDay();
};

// The newcomer's days. At noon, at six and at nine they log in and go through what can be done. If they get stuck, the
// test fails and leaves a picture in build/shots/, and the game is started anew.
class Routine : FirstDay, public Newcomer {
 protected:
  // The day on which the newcomer doesn't play.
  static constexpr int kDayOff = 26;

  static Habits listAllHabits();

  void live(int days);
  // The game's log isn't printed, since so many days of it would bury the failure.
  void TearDown() override {}

  // The ways that the newcomer has gone, and the names of the habits for which the server did something.
  std::set<std::string_view> _met, _played;
  // The days on which each habit was kept, by the habit's name.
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

// Returns a number from the environment, or `usual` if it isn't set.
int getSetting(const char* name, int usual = 0);
