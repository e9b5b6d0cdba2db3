#pragma once

#include "server/features/clubs/clubWar/ClubWar.h"

class Call;

// The beginning and the end of each request about the war. The constructor refuses the call if the player has no club,
// if there is no war now, or if the player has fought for another club in this war. Then it plays the war on until now,
// and gives the player a place in it.
class WarVisit {
 public:
  explicit WarVisit(Call& call);
  // Returns when the next war of the player's club begins, or 0 while it is in one.
  static int64_t findWaitingTime(Call& call);

  // Charges action points. Refuses the call if the player has fallen, or has no team or too few points. From now on the
  // player can fight in this war for this club only.
  void spendActions(int64_t points);
  // Saves the war, tells the people whose health has changed meanwhile, and returns `WarNews::describe`.
  Value finish();

  ClubWar war;

 private:
  WarFighter& takePlace();

  Record& _player;
  std::vector<WarFighter> _before;

 public:
  WarFighter& own;
};
