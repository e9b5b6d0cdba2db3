#pragma once

class Injectable;

// When the battle server couldn't be reached at all: it has a port of its own, which a firewall may keep shut.
bool isBattlePortClosed(Injectable& screen);
void tellOfClosedPort(Injectable& screen);
