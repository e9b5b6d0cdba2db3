#pragma once

#include "server/features/contests/tournament/Heat.h"

namespace tournament {

// What one player may know of a heat: no result before its round's end, and no hero of another before its lock.
class HeatView {
 public:
  HeatView(const Heat& heat, std::string viewer);

  // Phase, round and times; his own record, rounds and teams; bracket, best eight and best three.
  Value describeState() const;
  // With `firstTeam` and `finalTeam`.
  Value describePlayer(int entrant) const;
  // Each {round, atk, def, atkWin, reportKey}.
  Value describeMatches(int round) const;
  // The closest fight of each round that has ended.
  Value describeWonderfulReports() const;
  // The strongest, each with his odds and the viewer's bet.
  Value describeOdds() const;

 private:
  Value describeEntrant(int entrant, const Value& heroes = {}) const;
  Value describeMatch(int round, const Value& match) const;
  Value describeOwnRounds() const;
  void addTimes(Value& state) const;
  void addFinals(Value& state) const;
  int getResult(int round, const Value& match, int entrant) const;
  bool isOut() const;

  const Heat& _heat;
  std::string _viewer;
  Value _field;
  int _own, _round;
  HeatDraw _draw;
  std::vector<int> _ranking;
};

}  // namespace tournament
