#pragma once

#include "server/features/contests/tournament/Heat.h"

namespace tournament {

// What one player may know of a heat: no result before the end of its round, and no heroes of others before their teams
// lock.
class HeatView {
 public:
  HeatView(const Heat& heat, std::string viewer);

  // Returns the phase, the round and its times; the viewer's record, rounds and teams; the final rounds, the best eight
  // and the best three.
  Value describeState() const;
  // Returns an entrant with their teams, `firstTeam` and `finalTeam`.
  Value describePlayer(int entrant) const;
  // Returns a list of {round, atk, def, atkWin, reportKey}.
  Value describeMatches(int round) const;
  // Returns the closest match of each round that has ended.
  Value describeWonderfulReports() const;
  // Returns the strongest entrants with their odds, and the one on whom the viewer has bet.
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
