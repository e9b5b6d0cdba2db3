#pragma once

#include <string_view>

#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "engine/nodes/Text.h"
#include "foundation/Value.h"

// Small effects of the arcade's games.
namespace GameEffects {

Ref<Image> addPicture(Node* parent, std::string_view picture, Vec2 position, Vec2 anchor = {0.5f, 0.5f}, int z = 0);
// Shows a text such as "+10", which rises and disappears.
void floatText(Node* parent, Vec2 position, std::string_view text, Color color = Color::hex(0xffe97a));
// Makes the node larger for a moment, such as a score that has changed.
void bump(Node* node);
// Shows the plays that are left, as in "2/3". The text is green while there are any, else red.
void showPlays(Text* label, int64_t left, int64_t all);
// Shows {item id: amount} as a row of icons from the holder's left: diamonds first, gold last.
void showAmounts(Node* holder, const Value& amounts, std::string_view prefix = {});
// Puts a field of the design height at the window's left edge, in the middle of the window's height.
void placeField(Node* field);

}  // namespace GameEffects
