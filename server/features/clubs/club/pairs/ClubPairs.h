#pragma once

#include <vector>

#include "server/world/Board.h"
#include "server/world/CalendarPattern.h"

// Who meets whom in a contest of clubs: neighbours on the clubs' board, as it stands when somebody first asks in a run.
// An odd one meets a copy of the nearest club with townsfolk. A club that was founded since the run began sits out.
//
// A pair is a record of the contest's kind, made when it is first asked for. Its `sides` are two, each {clubId, name,
// icon, townsfolk: rid to combat}, a copy with `copyOf`. The contest keeps its own things under other keys.
class ClubPairs {
 public:
  // The contest is a row of "Calendar"; `phase` is any of the run.
  ClubPairs(GameServer& server, std::string contest, const CalendarPhase& phase);

  // Nothing for a club that sits out.
  Ref<Record> open(const Record& club);
  // Only what has been made.
  Ref<Record> find(const std::string& clubId) const;
  std::vector<Ref<Record>> getAll() const;

  // The club's neighbour just now; empty for one that is alone.
  static std::string findNeighbour(const Record& club);
  // `Board::describePage` for a board of both sides, whose rows have their side's `clubId` as an extra. Each gets that
  // club's name, `secId` and `avatar`.
  static Value describePage(const Record& pair, Board board, int64_t first, int64_t last, const std::string& ownId);
  // {sec, name} of the server on which all clubs are.
  static const Value& getHomeServer();

 private:
  void draw();
  // The first of its pair in the order; -1 when it is in none.
  int64_t findFirstOfPair(const std::string& clubId) const;
  Value describeSide(const std::string& clubId) const;
  Value describeCopy(int64_t oddPlace) const;

  GameServer& _server;
  std::string _contest;
  CalendarPhase _phase;
  Ref<Record> _draw;
};
