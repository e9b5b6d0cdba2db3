#pragma once

#include <span>

#include "foundation/Callback.h"
#include "qel/rules/equip/EquipGrowth.h"

// What "Level all" comes to.
struct EquipLevelUps {
  int levels = 0;
  // A list of {`id`, `amount`}, gold first.
  Value price = Value::list();
};

// Raises always the lowest of the pieces, one level at a time, as long as all of it can be paid.
EquipLevelUps levelUpLowestFirst(std::span<EquipGrowth> pieces, const Callback<int64_t(std::string_view itemId)>& held);
