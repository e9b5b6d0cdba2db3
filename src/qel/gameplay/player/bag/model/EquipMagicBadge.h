#pragma once

#include "qel/gameplay/player/bag/model/Item.h"

// An item of the bag's page "MAGICBADGE". Its record also has `SuitName`, `SkillLow` and `SkillHigh`.
class EquipMagicBadge : public Item {
 public:
  using Item::Item;
};
