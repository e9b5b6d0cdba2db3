#pragma once

class Injectable;

// True if the game didn't reach the battle server at all when it last began to connect, or has never tried. That server
// has a port of its own, which a firewall may block.
bool isBattlePortClosed(Injectable& screen);
void tellOfClosedPort(Injectable& screen);
