#pragma once

#include "foundation/Random.h"
#include "foundation/Value.h"

class BattlePlayer;

// What the computer shows its rival in a real-time battle, as a person would: an emoji now and then, and that it gives
// up a fight that it can no longer win.
class ComputerMood {
 public:
  struct Acts {
    Callback<void(const Value& emoji)> showEmoji;
    Callback<void()> giveUp;
  };
  ComputerMood(const BattlePlayer& own, const BattlePlayer& rival, Acts acts)
      : _own(own), _rival(rival), _acts(std::move(acts)) {}

  // Called with each frame of the battle.
  void step(int frameMs);
  // Called when the rival has shown an emoji.
  void answer();

 private:
  void show(const char* feeling);
  bool isAlone() const;

  const BattlePlayer &_own, &_rival;
  Acts _acts;
  int _ownCount = 0, _rivalCount = 0;
  // The milliseconds until the computer answers an emoji, and until it gives up; 0 or less if it isn't going to.
  int _answersInMs = 0, _givesUpInMs = 0;
  Random _random;
};
