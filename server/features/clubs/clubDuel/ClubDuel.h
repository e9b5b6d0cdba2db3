#pragma once

#include <vector>

#include "server/core/Record.h"
#include "server/world/CalendarPattern.h"

// A week's duel of two clubs, sides 0 and 1. Each match is a phase of the calendar's "ClubDuel", named as its row of
// "ClubRankPk". What people score lies with their club; what townsfolk score is a function of the clock.
class ClubDuel {
 public:
  // Of the run in which that phase lies.
  static std::vector<CalendarPhase> listMatches(const CalendarPhase& phase);
  static const Value& getConfig();
  // Needs no pair: who meets whom is drawn only when somebody looks, or is to be paid.
  static void score(const Record& club, const CalendarPhase& match, const std::string& rid, int64_t points);
  static bool hasScored(const Record& club, const CalendarPhase& phase, const std::string& rid);
  static void noteDissolved(const Record& club);

  ClubDuel(Ref<Record> pair, const CalendarPhase& phase);

  Record& getRecord() const { return *_pair; }
  const std::vector<CalendarPhase>& getMatches() const { return _matches; }
  // The running one, else the next, at the end the last.
  const CalendarPhase& getCurrentMatch() const;
  // The record of `ClubPairs`.
  Value getClub(int side) const { return (*_pair)["sides"][side]; }
  int getSideOf(const std::string& clubId) const { return getClub(0)["clubId"] == clubId ? 0 : 1; }
  bool isDissolved(int side) const;

  // Rid to score, of those who have one.
  Value getScores(int side, const CalendarPhase& match) const;
  // Nothing for a club that was dissolved before the match's end.
  std::optional<int64_t> getTotal(int side, const CalendarPhase& match) const;
  // Of a finished match; a draw is won by both.
  bool hasWon(int side, const CalendarPhase& match) const;
  int64_t getPoints(int side) const;

 private:
  Value getTownsfolkScores(int side, const CalendarPhase& match) const;

  Ref<Record> _pair;
  GameServer& _server;
  std::vector<CalendarPhase> _matches;
};
