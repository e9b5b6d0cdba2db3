#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// Where a row of "Calendar" stands at some time. Times are server seconds; an end is the first second after.
struct CalendarPhase {
  // Far away, and still exact as a JSON number.
  static constexpr int64_t kNever = int64_t{1} << 52;

  // Counts up for ever, from 1. The gap after a run belongs to it.
  int64_t run = 0;
  // Of seasons that take turns; empty when there are none.
  std::string variant;
  // Empty in a gap.
  std::string name;
  // Among the run's phases, from 0; -1 outside them.
  int index = -1;
  int64_t start = 0, end = 0;
  int64_t runStart = 0, runEnd = 0, nextRunStart = 0;
  // In a phase, and within the daily window if there is one.
  bool isOpen = false;

  bool isGap() const { return name.empty(); }
  bool isLast() const { return !isGap() && end == runEnd; }
};

// A row of "Calendar" as a pure function of the time.
class CalendarPattern {
 public:
  // Throws for a row that makes no sense.
  explicit CalendarPattern(const Value& row);
  CalendarPattern startingAt(int64_t start) const;

  CalendarPhase at(int64_t time) const;

  // "3d", "1d 12h", "90m", "45s" in seconds; -1 for anything else.
  static int64_t readDuration(std::string_view text);

 private:
  struct Span {
    std::string name;
    int64_t seconds;
  };
  bool isHeld(int64_t run) const;
  int64_t getStartOf(int64_t run) const;
  void findPhase(CalendarPhase& phase, int64_t time) const;

  int64_t _start = 0, _period = 0, _length = 0;
  std::vector<Span> _phases;
  std::vector<std::string> _variants;
  // A bit for each day of the week, 1 for Monday; none: every day.
  unsigned _days = 0;
  // Seconds of the day; equal ones: all day.
  int64_t _opens = 0, _closes = 0;
};
