#pragma once

#include "engine/nodes/Text.h"

class ViewPart;

// Rewards as a row of icons that tell what they are, as high as the place and never wider. Fill it as often as you
// like.
void fillRewardRow(ViewPart& screen, Node* place, const Value& rewards, TextAlign align = TextAlign::kCenter);
