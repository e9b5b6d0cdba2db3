#pragma once

class Injectable;

// Whether a fight may begin, or be watched. Not while the player's own challenge waits in the chat, since whoever accepts
// it takes him along at once; then it says so, and the mode does nothing. Every mode asks before its request.
bool mayBeginBattle(Injectable& mode);
