#pragma once

#include "vosk/Injectable.h"

// Keeps the player from fights, replays and arcade games while a switch of the server forbids them, or while the
// player's own challenge waits in the chat: whoever accepts it takes the player into the battle at once. A waiting
// challenge forbids draws, too.
class BattleGate : public Injectable {
 public:
  // Called by the chat when the player's challenge begins or ceases to wait for somebody.
  void setChallengeWaiting(bool isWaiting) { _isChallengeWaiting = isWaiting; }

  bool areBattlesForbidden() const;
  bool areMiniGamesForbidden() const;
  bool areDrawsForbidden() const { return _isChallengeWaiting; }

 private:
  bool _isChallengeWaiting = false;
};

// Returns true if a fight may begin or be watched. Otherwise tells the player why not, and the mode must do nothing.
// `BattleRoad::enter` asks it; a mode that sends its own request asks before sending.
bool mayBeginBattle(Injectable& mode);
// Returns true if the player may draw cards. Otherwise tells the player why not.
bool mayBeginDraw(Injectable& screen);
