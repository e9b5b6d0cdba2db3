#pragma once

class Injectable;

// True if the game hasn't reached the battle server at all. That server has a port of its own, which a firewall may
// block.
bool isBattlePortClosed(Injectable& screen);
void tellOfClosedPort(Injectable& screen);
