#pragma once

#include <string>
#include <string_view>

#include "engine/Geometry.h"
#include "foundation/Ref.h"

class RichText;

// Texts of the game are markup when they hold a font element, and plain otherwise.
namespace GameStyle {

bool isMarkup(std::string_view text);
// What people typed (names, chat, slogans) goes into a text only like this.
std::string escapeMarkup(std::string_view text);
// In this look, as far as markup doesn't say otherwise.
std::string toMarkup(std::string_view text, float fontSize = 20, Color color = {});
// Never nothing: markup that can't be read shows as plain text. Laid out at its natural size, or wrapped at
// the width.
Ref<RichText> createRichText(std::string_view text, float width = 0, float fontSize = 20, Color color = {});

}  // namespace GameStyle
