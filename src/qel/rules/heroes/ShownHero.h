#pragma once

#include <string>

#include "foundation/Value.h"

// A hero as others see him on his player's card.
struct ShownHero {
  static ShownHero fromRow(const Value& row);
  // By column: the last two only where they say something.
  Value toRow() const;

  std::string id;
  int level = 0, star = 0, quality = 0;
  // Of the inner attributes.
  int page = 0;
  Value souls;
  bool hasFullInnerAttrs = false;
  std::string modelId;
};
