#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/heroes/team/view/LineUp.h"

// The player's picks during the team-up: those on the field, and the others on the bench.
class LadderTeam {
 public:
  using Heroes = std::vector<std::string>;

  LadderTeam() : LadderTeam({}, {}) {}
  // `limits` are {`maxHeroNumber`: a list, `maxSubNum`, `battleField`}. The bench begins in the order of the picks.
  LadderTeam(Heroes picks, const Value& limits);

  const Heroes& getPicks() const { return _picks; }
  const Heroes& getBench() const { return _bench; }
  LineUp& getLineUp() { return _lineUp; }
  int getHeroCount() const { return _lineUp.getOnTeamCount(0); }
  int getMaxHeroNumber() const { return _lineUp.getRules(0).maxHeroNumber; }

  // After a change of the line-up. Who made room for another goes to the bench's end; who simply left sorts it anew.
  void updateBench();
  // Tanks, attackers and specialists, of each the strongest first, onto the first positions.
  void fill();
  // {`waves`, `sub`}. With nobody on the field the first of the bench go there; the next are the substitutes.
  Value makeTeamData() const;

 private:
  Heroes getSortHeroList() const;
  static void sortHeroList(Heroes& heroes);

  Heroes _picks, _bench;
  LineUp _lineUp;
  int _maxSubNum = 0;
};
