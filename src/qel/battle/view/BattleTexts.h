#pragma once

#include <string_view>

#include "engine/nodes/Text.h"

// The letters of a battle: each kind of number and word has its own look, the same wherever it shows.
namespace BattleTexts {

// A number in one of the battle's number fonts ("zd_diaoxue").
Ref<Text> createNumber(std::string_view font, std::string_view text, float size);
// A word or name, white on a dark edge.
Ref<Text> createWord(std::string_view text, float size, Color color = {});

}  // namespace BattleTexts
