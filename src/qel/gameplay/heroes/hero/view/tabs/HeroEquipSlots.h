#pragma once

#include <string_view>

#include "vosk/Injectable.h"

// What the show tab asks about the pieces that a hero wears on his positions 1 to 4. `EquipSystem` maps an object
// under this class.
class HeroEquipSlots : public Injectable {
 public:
  // As `IconFactory::createEquipIcon` takes it; nothing for an empty slot.
  virtual Value getEquipByPos(std::string_view heroId, int position) const = 0;
  // False while a better piece could replace it.
  virtual bool hasEquipCanUpLevelByPos(std::string_view heroId, int position) const = 0;
  virtual bool hasSingleEquipRedPointInStrengthen(std::string_view heroId, int position) const = 0;
  // {`enterView`, `equipIndex`, `id`}; false when it refused, and said why.
  virtual bool tryEnter(const Value& data) = 0;
};
