#pragma once

#include <vector>

#include "server/core/Record.h"
#include "server/world/CalendarPattern.h"

// A week's duel of two clubs, the sides 0 and 1. Each match is a phase of the row "ClubDuel" in "Calendar", named like
// its record of "ClubRankPk". The scores of people are saved with their club, those of townsfolk are worked out from
// the clock.
class ClubDuel {
 public:
  // Returns the matches of the run to which the phase belongs.
  static std::vector<CalendarPhase> listMatches(const CalendarPhase& phase);
  static const Value& getConfig();
  // Adds points to a player's score. This needs no pair, since pairs are drawn only when somebody looks, or has to be
  // paid.
  static void score(const Record& club, const CalendarPhase& match, const std::string& rid, int64_t points);
  static bool hasScored(const Record& club, const CalendarPhase& phase, const std::string& rid);
  static void noteDissolved(const Record& club);

  ClubDuel(Ref<Record> pair, const CalendarPhase& phase);

  Record& getRecord() const { return *_pair; }
  const std::vector<CalendarPhase>& getMatches() const { return _matches; }
  // Returns the running match, or else the next one. When all are over, returns the last one.
  const CalendarPhase& getCurrentMatch() const;
  // Returns the club as `ClubPairs` describes a side.
  Value getClub(int side) const { return (*_pair)["sides"][side]; }
  int getSideOf(const std::string& clubId) const { return getClub(0)["clubId"] == clubId ? 0 : 1; }
  bool isDissolved(int side) const;

  // Returns rid to score, for all players who have one.
  Value getScores(int side, const CalendarPhase& match) const;
  // Returns `std::nullopt` for a club that was dissolved before the match's end.
  std::optional<int64_t> getTotal(int side, const CalendarPhase& match) const;
  // True if the match is over and this side has won. Both sides win a draw.
  bool hasWon(int side, const CalendarPhase& match) const;
  int64_t getPoints(int side) const;

 private:
  Value getTownsfolkScores(int side, const CalendarPhase& match) const;

  Ref<Record> _pair;
  GameServer& _server;
  std::vector<CalendarPhase> _matches;
};
