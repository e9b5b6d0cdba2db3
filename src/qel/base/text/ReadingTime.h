#pragma once

#include <string_view>

// How long words should stay to be read at an easy pace.
float countSecondsToRead(std::string_view words);
