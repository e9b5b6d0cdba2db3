#pragma once

#include <string>

#include "foundation/Value.h"

class Clip;
class Node;

// What several screens of the peak battle show alike. A tier is a record of "TopBattle", or nothing below the first.
namespace PeakBattleParts {

std::string nameTier(const Value& tier);
Ref<Clip> createCup(const Value& tier, float scale);
// On a node with "bar" and "txt": the way to the next tier; full in the highest.
void showScoreBar(Node* node, const Value& tier, int64_t score);
// In the middle of the parent; it stays on its last frame.
Clip* playToEnd(Node* parent, std::string_view clipName);

}  // namespace PeakBattleParts
