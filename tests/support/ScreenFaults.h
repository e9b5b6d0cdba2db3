#pragma once

#include <string>
#include <vector>

class Node;

// Returns what a player would take for a mistake in a view, one line each: a text that runs out of its box, off the
// window or into another text; a text key or placeholder that is shown raw; a button that has no size, is off the
// window or lies under another node.
std::vector<std::string> findScreenFaults(const Node& view);
