#pragma once

#include <string_view>

class Node;

namespace GameStyle {

// What a player typed, on a label whose layout gives it a width and a height: however many lines he wrote, they get
// smaller and never run over what lies around.
void showTypedText(Node* label, std::string_view text);

}  // namespace GameStyle
