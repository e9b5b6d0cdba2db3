#pragma once

#include "engine/nodes/Image.h"

class BattleRole;

// Who that is, while the player holds a finger on a fighter: name, health, and its buffs in words.
class RoleTip : public Panel {
 public:
  RoleTip();
  void show(const BattleRole& role);
};
