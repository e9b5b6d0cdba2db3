#pragma once

#include <string>
#include <vector>

class Node;
class Player;

// Returns the numbers in a view that give a hero's or a team's strength wrongly, one line each. A hero alone has to be
// shown without what the place in a team adds, and a team with what counts for the player alone.
std::vector<std::string> findStrayNumbers(const Node& view, Player& player);
