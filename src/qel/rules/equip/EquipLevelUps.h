#pragma once

#include <span>

#include "foundation/Callback.h"
#include "qel/rules/equip/EquipGrowth.h"

// The levels that the button "Level all" adds, and their price.
struct EquipLevelUps {
  int levels = 0;
  // A list of {`id`, `amount`}, gold first.
  Value price = Value::list();
};

// Raises the lowest of the pieces that are below their level limit by one level, again and again, as long as the player
// can pay for all of it.
EquipLevelUps levelUpLowestFirst(std::span<EquipGrowth> pieces, const Callback<int64_t(std::string_view itemId)>& held);
