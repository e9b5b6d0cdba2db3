#pragma once

#include <string_view>

class Node;

namespace GameStyle {

// What a player typed, on a label whose layout gives it a width and a height: without empty lines, and however many
// there are, they get smaller and never run over what lies around.
void showTypedText(Node* label, std::string_view text);

}  // namespace GameStyle
