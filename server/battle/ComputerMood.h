#pragma once

#include "foundation/Random.h"
#include "foundation/Value.h"

class BattlePlayer;

// What the computer lets its rival see of itself, as a person would: a face now and then, and that it gives up a fight
// that it can't win any more.
class ComputerMood {
 public:
  struct Acts {
    Callback<void(const Value& emoji)> showEmoji;
    Callback<void()> giveUp;
  };
  ComputerMood(const BattlePlayer& own, const BattlePlayer& rival, Acts acts)
      : _own(own), _rival(rival), _acts(std::move(acts)) {}

  // With each frame of the battle.
  void step(int frameMs);
  // The rival has shown a face.
  void answer();

 private:
  void show(const char* feeling);
  bool isAlone() const;

  const BattlePlayer &_own, &_rival;
  Acts _acts;
  int _ownCount = 0, _rivalCount = 0;
  // Until it does so; 0 when it has no mind to.
  int _answersInMs = 0, _givesUpInMs = 0;
  Random _random;
};
