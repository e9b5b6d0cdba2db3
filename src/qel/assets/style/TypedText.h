#pragma once

#include <string_view>

class Node;

namespace GameStyle {

// Shows what a player has typed on a label whose layout gives it a width and a height. Empty lines are left out, and
// the letters get smaller until all lines fit, so the text never covers what lies around it.
void showTypedText(Node* label, std::string_view text);

}  // namespace GameStyle
