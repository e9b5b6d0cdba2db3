#pragma once

#include <string>

#include "foundation/Value.h"

class Node;

// What the boss's screens show alike.
namespace ClubBossLook {

const Value& getPoint(std::string_view pointId);
// "48.25%"
std::string toPercent(int64_t hpPct);
// On a copy of "asset/ui/clubBoss/health".
void showHealth(Node* health, const Value& point, int64_t hpPct);
// With its feet at the place; a fallen one is grey and still.
void showFigure(Node* place, const Value& point, bool hasFallen);

}  // namespace ClubBossLook
