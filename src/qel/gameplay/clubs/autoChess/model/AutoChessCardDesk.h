#pragma once

#include <string>

#include "foundation/Value.h"

// A slot of the card table.
class AutoChessCardDesk {
 public:
  void synchronize(const Value& slotInfo) {
    if (slotInfo["id"]) _cardId = slotInfo["id"].asText();
    _quality = slotInfo["quality"].asInt32(_quality);
  }

  // Returns "" if the slot is empty.
  const std::string& getCardId() const { return _cardId; }
  int getQuality() const { return _quality; }

 private:
  std::string _cardId;
  int _quality = 0;
};
