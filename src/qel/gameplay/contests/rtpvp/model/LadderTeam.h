#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/heroes/team/view/LineUp.h"

// The heroes whom the player has picked, during the team-up: some on the field, the others on the bench.
class LadderTeam {
 public:
  using Heroes = std::vector<std::string>;

  LadderTeam() : LadderTeam({}, {}) {}
  // All heroes begin on the bench, in the order of the picks. `limits` holds {`maxHeroNumber`: a list, `maxSubNum`,
  // `battleField`}.
  LadderTeam(Heroes picks, const Value& limits);

  const Heroes& getPicks() const { return _picks; }
  const Heroes& getBench() const { return _bench; }
  LineUp& getLineUp() { return _lineUp; }
  int getHeroCount() const { return _lineUp.getOnTeamCount(0); }
  int getMaxHeroNumber() const { return _lineUp.getRules(0).maxHeroNumber; }

  // Call it after the line-up has changed. A hero who was replaced goes to the bench's end. If a hero has left the
  // field without being replaced, the bench is sorted by strength.
  void updateBench();
  // Fills the field anew: tanks first, then attackers, then specialists, the strongest of each first.
  void fill();
  // Returns the team as the battle server takes it: {`waves`, `sub`}. If the field is empty, the first heroes of the
  // bench go there. The next heroes of the bench are the substitutes.
  Value makeTeamData() const;

 private:
  Heroes getSortHeroList() const;
  static void sortHeroList(Heroes& heroes);

  Heroes _picks, _bench;
  LineUp _lineUp;
  int _maxSubNum = 0;
};
