#pragma once

#include <string_view>

#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "engine/nodes/Text.h"
#include "foundation/Value.h"

// Small things that all the games show.
namespace GameEffects {

Ref<Image> addPicture(Node* parent, std::string_view picture, Vec2 position, Vec2 anchor = {0.5f, 0.5f}, int z = 0);
// "+10": rises and is gone.
void floatText(Node* parent, Vec2 position, std::string_view text, Color color = Color::hex(0xffe97a));
// A score that has just changed.
void bump(Node* node);
// "2/3": green while plays are left, else red.
void showPlays(Text* label, int64_t left, int64_t all);
// Item id to amount, in a row from the holder's left: diamonds first, gold last.
void showAmounts(Node* holder, const Value& amounts, std::string_view prefix = {});
// Puts a field of the design height at the window's left edge, and at its middle height.
void placeField(Node* field);

}  // namespace GameEffects
