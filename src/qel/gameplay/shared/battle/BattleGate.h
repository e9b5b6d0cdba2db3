#pragma once

class Injectable;

// Whether a fight may begin, or be watched. Not while the player's own challenge waits in the chat, since whoever
// accepts it takes him along at once; then it says so, and the mode does nothing. `BattleRoad::enter` asks; a mode that
// sends its request itself asks before it.
bool mayBeginBattle(Injectable& mode);
