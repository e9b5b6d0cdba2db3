#pragma once

#include <string>
#include <vector>

#include "qel/rules/autoChess/ChessCard.h"

// The orders of a list of cards, and the kinds of its filter.
enum class CardTabType { kStar = 1, kQuality, kAttrType, kSect };

// The free copies of one card and quality.
struct CardEntry {
  const ChessCardInfo* info = nullptr;
  int quality = 0;
  int64_t count = 0;
  int order = 0;

  const std::string& getId() const { return info->id; }
  bool is(std::string_view id, int ofQuality) const { return info->id == id && quality == ofQuality; }
};
using CardEntries = std::vector<CardEntry>;

void sortCardEntries(CardEntries& entries, CardTabType tab);
// `checkCondition`: {`type`, `value`}. Any other than a CardTabType lets all through.
CardEntries filterCardEntries(CardEntries entries, const Value& checkCondition);
// Its place, or -1.
int findCardEntry(const CardEntries& entries, std::string_view id, int quality);
