#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/nodes/Node.h"

// What a player sees. A pattern is some of the names on the way to a node, the last its own: "list.btn_take" is that
// button in every row. A name may end in a star: "boxes.box*".
namespace Sight {

// Those that show, from the top of the tree down.
std::vector<Node*> findAll(Node& root, std::string_view pattern);
Node* find(Node& root, std::string_view pattern);
// It is neither grey nor switched off.
bool isInviting(const Node& node);
// A red point shows on it.
bool isMarked(Node& node);
Vec2 middleOf(const Node& node);
// All that takes touches, for the message of a failure.
std::string listControls(const Node& root);

}  // namespace Sight
