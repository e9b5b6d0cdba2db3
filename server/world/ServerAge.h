#pragma once

class Record;

// How many days the player's server has been open; 0 for one that isn't listed.
int getServerAgeDays(const Record& player);
