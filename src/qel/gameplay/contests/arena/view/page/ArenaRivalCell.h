#pragma once

#include <cstdint>
#include <string>

class ArenaSystem;
class Image;
class Node;
class Text;
struct ArenaOppoRecord;

// A player on his pedestal.
namespace ArenaRivalCell {

constexpr float kCellWidth = 203;

// What the cell of a rival offers.
struct Offer {
  bool isOutOfReach = false, embattle = false, challenge = false, sweep = false, worship = false;
};
Offer findOffer(ArenaSystem& system, const ArenaOppoRecord& rival, bool canSweep);

// All but the buttons.
void fill(Node* cell, ArenaSystem& system, const ArenaOppoRecord& rival);
void showChampionTime(Node* cell, const ArenaSystem& system, const ArenaOppoRecord& rival);
// The banner unrolls, the buttons follow, the champion gets his crown.
void unfold(Node* cell);
// A medal for the first three; else the text.
void showRank(Image* medal, Text* label, int64_t rank, const std::string& text);
void showHead(Node* place, const std::string& headId, const std::string& frameId = {});

}  // namespace ArenaRivalCell
