#pragma once

class Record;

// Returns the number of days since the player's server was opened, with the first day as 1, or 0 if the server isn't
// listed.
int getServerAgeDays(const Record& player);
