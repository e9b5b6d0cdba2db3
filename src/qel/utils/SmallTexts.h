#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace GameStyle {

// Returns a number from 0 to 99 in words of the player's language, and "" for all other numbers.
std::string intNumToCnString(int64_t number);
// Returns an event's id without the ending that tells several such events apart: "festival" for "festival%%%2".
std::string getRealActivityId(std::string_view activityId);
// Plays `queenSoundId` if the hero is a heroine, else `soundId`.
void checkQueenMusic(std::string_view heroId, std::string_view soundId, std::string_view queenSoundId);

}  // namespace GameStyle
