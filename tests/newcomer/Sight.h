#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/nodes/Node.h"

// What a player sees. A pattern names some of the nodes on the way to a node, and at last the node itself:
// "list.btn_take" finds this button in every row. A name may end with a star: "boxes.box*".
namespace Sight {

// Returns the visible nodes that fit the pattern, in the order of the tree. What lies inside one of them isn't
// searched.
std::vector<Node*> findAll(Node& root, std::string_view pattern);
Node* find(Node& root, std::string_view pattern);
// True if neither the node nor a child called "button" is gray or disabled.
bool isInviting(const Node& node);
// True if a red point shows on the node.
bool isMarked(Node& node);
Vec2 middleOf(const Node& node);
// Returns the names of everything that takes touches, for the message of a failure. A "~" marks what is gray.
std::string listControls(const Node& root);

}  // namespace Sight
