#pragma once

#include <string>

#include "foundation/Value.h"

class Node;

// What the screens of the club's boss show in the same way.
namespace ClubBossLook {

const Value& getPoint(std::string_view pointId);
// Returns a health in ten-thousandths as whole percent, rounded up: "49%" for 4825.
std::string toPercent(int64_t hpPct);
// Shows the boss's health on a copy of "asset/ui/clubBoss/health".
void showHealth(Node* health, const Value& point, int64_t hpPct);
// Shows the boss's figure, with its feet at the node's position. A fallen boss is grey and doesn't move.
void showFigure(Node* place, const Value& point, bool hasFallen);

}  // namespace ClubBossLook
