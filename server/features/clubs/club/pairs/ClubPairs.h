#pragma once

#include <vector>

#include "server/world/Board.h"
#include "server/world/CalendarPattern.h"

// The pairs of clubs that meet in a contest: neighbours on the clubs' board, as it stands when somebody first asks in a
// run. If the number of clubs is odd, the last one meets a copy of the nearest club with townsfolk. Clubs founded since
// the run began sit out.
//
// A pair is a record of the kind that the contest's name says, made when it is first asked for. Its `sides` are two of
// {clubId, name, icon, townsfolk: rid to combat}; a copy also has `copyOf`. The contest keeps its own data under other
// keys.
class ClubPairs {
 public:
  // `contest` is the id of a row of "Calendar", and `phase` any phase of the run.
  ClubPairs(GameServer& server, std::string contest, const CalendarPhase& phase);

  // Returns the club's pair, and makes it if need be. Returns null for a club that sits out.
  Ref<Record> open(const Record& club);
  // `find` and `getAll` return only pairs that `open` has made. `find` returns null if there is none.
  Ref<Record> find(const std::string& clubId) const;
  std::vector<Ref<Record>> getAll() const;

  // Returns the id of the club's present neighbour on the board, or "" if there is no other club.
  static std::string findNeighbour(const Record& club);
  // Returns a page of a board on which the players of both sides stand, like `Board::describePage`. Its rows must have
  // their side's `clubId` as an extra field. Each row also gets that club's name, `secId` and `avatar`.
  static Value describePage(const Record& pair, Board board, int64_t first, int64_t last, const std::string& ownId);
  // Returns {sec, name, ...} of the server to which all clubs belong.
  static const Value& getHomeServer();

 private:
  void draw();
  // Returns the index of the first club of this club's pair in the drawn order, or -1 if the club sits out.
  int64_t findFirstOfPair(const std::string& clubId) const;
  Value describeSide(const std::string& clubId) const;
  Value describeCopy(int64_t oddPlace) const;

  GameServer& _server;
  std::string _contest;
  CalendarPhase _phase;
  Ref<Record> _draw;
};
