#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

// The types of cards. Each beats the next one, and the last beats the first.
inline constexpr std::array<std::string_view, 3> kChessTypes = {"DPS", "TANK", "GANK"};
inline constexpr std::array<std::string_view, 8> kChessSects = {"SECT1", "SECT2", "SECT3", "SECT4",
                                                                "SECT5", "SECT6", "SECT7", "SECT8"};

// The columns of a record of "AutoChessLib" that the play needs.
struct ChessCardInfo {
  std::string id;
  int star = 1;
  // Indexes in `kChessTypes` and `kChessSects`.
  size_t type = 0, sect = 0;
  int64_t combat = 0, goldCombat = 0;

  static std::span<const ChessCardInfo> getAll();
  // Returns null if the table has no such id.
  static const ChessCardInfo* find(std::string_view id);
};

// A card in a shop, a hand or a slot. Without `info` it is an empty slot.
struct ChessCard {
  const ChessCardInfo* info = nullptr;
  bool isGold = false;

  explicit operator bool() const { return info != nullptr; }
  const std::string& getId() const { return info->id; }
  bool getGold() const { return isGold; }
  int64_t getCombat() const { return isGold ? info->goldCombat : info->combat; }

  // Converts to and from {id, gold}.
  Value toValue() const { return Value::map({{"id", getId()}, {"gold", isGold}}); }
  static ChessCard fromValue(const Value& card) {
    return {ChessCardInfo::find(card["id"].text()), card["gold"].isOn()};
  }
  friend bool operator==(const ChessCard&, const ChessCard&) = default;
};

inline constexpr size_t kChessSlotCount = 7;
using ChessCards = std::vector<ChessCard>;
// A player's row of cards. The first slot is the front.
using ChessSlots = std::array<ChessCard, kChessSlotCount>;

// These convert cards to the form in which they are sent and saved: a list for cards, a map with keys from "1" for
// slots. Reading leaves out cards that "AutoChessLib" no longer has.
Value writeChessCards(const ChessCards& cards);
Value writeChessSlots(const ChessSlots& slots);
ChessCards readChessCards(const Value& list);
ChessSlots readChessSlots(const Value& map);
// Returns the cards in the slots, from the front, without the empty slots.
ChessCards listFieldedCards(const ChessSlots& slots);

// A card that a shop can offer, and the shop's level from which it does.
struct ChessOffer {
  const ChessCardInfo* card;
  int level;
};
using ChessDeck = std::vector<ChessOffer>;
