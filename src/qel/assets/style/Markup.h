#pragma once

#include <string>
#include <string_view>

#include "engine/Geometry.h"
#include "foundation/Ref.h"

class RichText;

// Texts of the game are markup when they hold a font element, and plain otherwise.
namespace GameStyle {

bool isMarkup(std::string_view text);
// Escapes what people have typed (names, chat, slogans), so that markup can hold it.
std::string escapeMarkup(std::string_view text);
// Returns the text as markup in this look, as far as the text's own markup doesn't say otherwise.
std::string toMarkup(std::string_view text, float fontSize = 20, Color color = {});
// Returns a rich text, and never null: markup that can't be read is shown as plain text. The text is wrapped at the
// width, or has its natural size if that is 0.
Ref<RichText> createRichText(std::string_view text, float width = 0, float fontSize = 20, Color color = {});

}  // namespace GameStyle
