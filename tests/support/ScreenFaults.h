#pragma once

#include <string>
#include <vector>

class Node;

// What a player would take for a slip in a view as it stands: a text that runs out of its box, off the window or into
// another; a text key or placeholder shown raw; a button without room, off the window or under another. A line each.
std::vector<std::string> findScreenFaults(const Node& view);
