#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace GameStyle {

// 0 to 99 in words of the language; others give an empty text.
std::string intNumToCnString(int64_t number);
// The id of an event without what was added to tell several of it apart: "festival%%%2" is "festival".
std::string getRealActivityId(std::string_view activityId);
// Heroines answer with another voice.
void checkQueenMusic(std::string_view heroId, std::string_view soundId, std::string_view queenSoundId);

}  // namespace GameStyle
