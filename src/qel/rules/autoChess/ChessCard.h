#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

// Each beats the next, and the last the first.
inline constexpr std::array<std::string_view, 3> kChessTypes = {"DPS", "TANK", "GANK"};
inline constexpr std::array<std::string_view, 8> kChessSects = {"SECT1", "SECT2", "SECT3", "SECT4",
                                                                "SECT5", "SECT6", "SECT7", "SECT8"};

// A record of "AutoChessLib", as far as the play needs it.
struct ChessCardInfo {
  std::string id;
  int star = 1;
  // Places in the two lists above.
  size_t type = 0, sect = 0;
  int64_t combat = 0, goldCombat = 0;

  static std::span<const ChessCardInfo> getAll();
  // Null for an id that the table lacks.
  static const ChessCardInfo* find(std::string_view id);
};

// A card in a shop, a hand or a slot; without `info`, an empty slot.
struct ChessCard {
  const ChessCardInfo* info = nullptr;
  bool isGold = false;

  explicit operator bool() const { return info != nullptr; }
  const std::string& getId() const { return info->id; }
  bool getGold() const { return isGold; }
  int64_t getCombat() const { return isGold ? info->goldCombat : info->combat; }

  // {id, gold}
  Value toValue() const { return Value::map({{"id", getId()}, {"gold", isGold}}); }
  static ChessCard fromValue(const Value& card) {
    return {ChessCardInfo::find(card["id"].text()), card["gold"].isOn()};
  }
  friend bool operator==(const ChessCard&, const ChessCard&) = default;
};

inline constexpr size_t kChessSlotCount = 7;
using ChessCards = std::vector<ChessCard>;
// The front is the first.
using ChessSlots = std::array<ChessCard, kChessSlotCount>;

// As they travel and are kept: cards as a list, slots as a map from "1" on. Cards that the table has lost are left out.
Value writeChessCards(const ChessCards& cards);
Value writeChessSlots(const ChessSlots& slots);
ChessCards readChessCards(const Value& list);
ChessSlots readChessSlots(const Value& map);
ChessCards listFieldedCards(const ChessSlots& slots);

// What a shop deals from: each card from a level of the shop on.
struct ChessOffer {
  const ChessCardInfo* card;
  int level;
};
using ChessDeck = std::vector<ChessOffer>;
