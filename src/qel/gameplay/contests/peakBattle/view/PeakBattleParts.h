#pragma once

#include <string>

#include "foundation/Value.h"

class Clip;
class Node;

// Parts that several screens of the peak battle share. A tier is a record of "TopBattle", or `Value()` below the first.
namespace PeakBattleParts {

std::string nameTier(const Value& tier);
Ref<Clip> createCup(const Value& tier, float scale);
// Shows the way to the next tier on a node with "bar" and "txt". In the highest tier, and without a tier, the bar is
// full.
void showScoreBar(Node* node, const Value& tier, int64_t score);
// Plays a clip in the middle of the parent. The clip stays on its last frame.
Clip* playToEnd(Node* parent, std::string_view clipName);

}  // namespace PeakBattleParts
