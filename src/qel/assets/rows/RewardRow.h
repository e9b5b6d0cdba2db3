#pragma once

#include "engine/nodes/Text.h"

class ViewPart;

// Shows rewards as a row of icons, which shrinks to fit into the place. Touching an icon tells what it is. A further
// call replaces the rewards.
void fillRewardRow(ViewPart& screen, Node* place, const Value& rewards, TextAlign align = TextAlign::kCenter);
