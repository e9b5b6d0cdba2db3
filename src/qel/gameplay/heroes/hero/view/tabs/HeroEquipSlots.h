#pragma once

#include <string_view>

#include "vosk/Injectable.h"

// Answers what the hero's show tab and the relations screen ask about the equipment on positions 1 to 4. `EquipSystem`
// provides the object.
class HeroEquipSlots : public Injectable {
 public:
  // Returns the piece as `IconFactory::createEquipIcon` takes it, or `Value()` for an empty position.
  virtual Value getEquipByPos(std::string_view heroId, int position) const = 0;
  // True if the piece can be levelled up and no better piece could replace it.
  virtual bool hasEquipCanUpLevelByPos(std::string_view heroId, int position) const = 0;
  virtual bool hasSingleEquipRedPointInStrengthen(std::string_view heroId, int position) const = 0;
  // Opens the hero screen's equipment tab with {`enterView`, `equipIndex`, `id`}. If that isn't possible, tells the
  // player why and returns false.
  virtual bool tryEnter(const Value& data) = 0;
};
