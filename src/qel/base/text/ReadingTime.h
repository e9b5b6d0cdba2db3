#pragma once

#include <string_view>

// Returns the seconds that a player needs to read the words at an easy pace.
float countSecondsToRead(std::string_view words);
