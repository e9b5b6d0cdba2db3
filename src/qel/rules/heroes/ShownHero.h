#pragma once

#include <string>

#include "foundation/Value.h"

// A hero as other players see them on the owner's card.
struct ShownHero {
  static ShownHero fromRow(const Value& row);
  // Returns the fields as a list in the order below. The last two are left out if they are false and "".
  Value toRow() const;

  std::string id;
  int level = 0, star = 0, quality = 0;
  // The open page of the inner attributes.
  int page = 0;
  Value souls;
  bool hasFullInnerAttrs = false;
  std::string modelId;
};
