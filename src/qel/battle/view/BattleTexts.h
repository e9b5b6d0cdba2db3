#pragma once

#include <string_view>

#include "engine/nodes/Text.h"

// Creates the texts of a battle. Each kind of number or word has a look of its own, which is the same on all parts of
// the screen.
namespace BattleTexts {

// Creates a number in one of the battle's number fonts, such as "zd_diaoxue" for damage.
Ref<Text> createNumber(std::string_view font, std::string_view text, float size);
// Creates a word or name with a dark edge.
Ref<Text> createWord(std::string_view text, float size, Color color = {});

}  // namespace BattleTexts
