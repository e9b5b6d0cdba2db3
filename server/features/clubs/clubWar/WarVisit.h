#pragma once

#include "server/features/clubs/clubWar/ClubWar.h"

class Call;

// How each request of the war begins and ends. It refuses one who has no club, no war just now, or has fought for
// another club in this one; it plays the war up to now, and gives him his place in it.
class WarVisit {
 public:
  explicit WarVisit(Call& call);
  // When his club's next war begins; 0 while it is in one.
  static int64_t findWaitingTime(Call& call);

  // Refuses the dead, one without a team, and one with too few action points. From now on he belongs to this side.
  void spendActions(int64_t points);
  // Saves, tells those who were hurt or healed meanwhile, and gives `WarNews::describe`.
  Value finish();

  ClubWar war;

 private:
  WarFighter& takePlace();

  Record& _player;
  std::vector<WarFighter> _before;

 public:
  WarFighter& own;
};
