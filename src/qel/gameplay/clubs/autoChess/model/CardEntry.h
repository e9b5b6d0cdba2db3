#pragma once

#include <string>
#include <vector>

#include "qel/rules/autoChess/ChessCard.h"

// What a list of cards can be sorted or filtered by.
enum class CardTabType { kStar = 1, kQuality, kAttrType, kSect };

// The free copies of a card in one quality.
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
// Returns the entries that meet {`type`, `value`}. If `type` is no CardTabType, all entries do.
CardEntries filterCardEntries(CardEntries entries, const Value& checkCondition);
// Returns the index of the entry, or -1 if there is none.
int findCardEntry(const CardEntries& entries, std::string_view id, int quality);
