#pragma once

#include <cstdint>
#include <string>

class Arena;
class ArenaSystem;
class Node;
struct ArenaOppoRecord;

// A player on his pedestal.
namespace ArenaRivalCell {

// What the cell of a rival offers.
struct Offer {
  bool isOutOfReach = false, embattle = false, challenge = false, sweep = false, worship = false;
};
Offer findOffer(ArenaSystem& system, const ArenaOppoRecord& rival, bool canSweep);

// All but the buttons.
void fill(Node* cell, ArenaSystem& system, const ArenaOppoRecord& rival);
void showChampionTime(Node* cell, const ArenaSystem& system, const ArenaOppoRecord& rival);
std::string describeRank(int64_t rank);
void showHead(Node* place, const std::string& headId, float scale);

}  // namespace ArenaRivalCell
