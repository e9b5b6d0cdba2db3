#pragma once

#include <string>
#include <vector>

class Node;
class Player;

// How strong heroes and teams are has one source: a hero alone is shown without his place in a team, and a team with
// what counts for the player alone. This finds the other numbers in a view, a line each.
std::vector<std::string> findStrayNumbers(const Node& view, Player& player);
