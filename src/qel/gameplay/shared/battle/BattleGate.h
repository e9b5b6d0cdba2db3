#pragma once

#include "vosk/Injectable.h"

// What keeps the player from fights, replays and the arcade: a server's switch, or his own challenge that waits in the
// chat, since whoever accepts it takes him along at once. The same keeps him from draws.
class BattleGate : public Injectable {
 public:
  // The chat says so; the server's switches stay as they are.
  void setChallengeWaiting(bool isWaiting) { _isChallengeWaiting = isWaiting; }

  bool areBattlesForbidden() const;
  bool areMiniGamesForbidden() const;
  bool areDrawsForbidden() const { return _isChallengeWaiting; }

 private:
  bool _isChallengeWaiting = false;
};

// Whether a fight may begin, or be watched; if not, it says so, and the mode does nothing. `BattleRoad::enter` asks; a
// mode that sends its request itself asks before it.
bool mayBeginBattle(Injectable& mode);
// The same for a draw, whose cards he wants to see.
bool mayBeginDraw(Injectable& screen);
