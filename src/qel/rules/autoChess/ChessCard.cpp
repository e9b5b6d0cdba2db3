/*
 * Loads the card library once and converts cards to and from the form in which they travel. Every
 * `ChessCard` made by reading points into that library, which never changes after loading, so
 * cards are cheap to copy and their pointers stay valid. Reading goes through
 * `ChessCardInfo::find`, writing through the card's id.
 */
#include "qel/rules/autoChess/ChessCard.h"

#include <algorithm>
#include <stdexcept>

#include "database/DataReader.h"

namespace {

size_t findChessWord(std::span<const std::string_view> words, const Value& word) {
  const auto found = std::ranges::find(words, word.text());
  // Stops the loading at a word that isn't listed, so that `type` and `sect` can serve as array
  // indexes elsewhere without a check.
  if (found == words.end()) throw std::runtime_error("AutoChessLib names no type or sect: " + word.asText());
  return static_cast<size_t>(found - words.begin());
}

std::vector<ChessCardInfo> readChessLibrary() {
  std::vector<ChessCardInfo> cards;
  for (const auto& [id, row] : DataReader::getDataTable("AutoChessLib").entries())
    cards.push_back({id, row["Star"].asInt32(), findChessWord(kChessTypes, row["Type"]),
                     findChessWord(kChessSects, row["SectType"]), row["GameCombat"].asInt(),
                     row["GameGoldCombat"].asInt()});
  return cards;
}

}  // namespace

std::span<const ChessCardInfo> ChessCardInfo::getAll() {
  // If reading throws, the variable stays uninitialized and the next call tries again.
  static const std::vector<ChessCardInfo> cards = readChessLibrary();
  return cards;
}

const ChessCardInfo* ChessCardInfo::find(std::string_view id) {
  const auto cards = getAll();
  const auto found = std::ranges::find(cards, id, &ChessCardInfo::id);
  // The span is local, but its elements belong to the static vector, so the pointer outlives this
  // call.
  return found == cards.end() ? nullptr : &*found;
}

Value writeChessCards(const ChessCards& cards) {
  Value list = Value::list();
  // `toValue` reads the id through `info`, so the list must not contain empty cards.
  for (const ChessCard& card : cards) list.add(card.toValue());
  return list;
}

Value writeChessSlots(const ChessSlots& slots) {
  Value map = Value::map();
  // Empty slots are left out and keys count from 1: a card in slot 2 alone is written under "3".
  for (size_t slot = 0; slot < slots.size(); ++slot)
    if (slots[slot]) map.set(std::to_string(slot + 1), slots[slot].toValue());
  return map;
}

ChessCards readChessCards(const Value& list) {
  ChessCards cards;
  // Cards after a dropped one move up, so positions can differ from those in the sent list.
  for (const Value& item : list.items())
    if (const ChessCard card = ChessCard::fromValue(item)) cards.push_back(card);
  return cards;
}

ChessSlots readChessSlots(const Value& map) {
  ChessSlots slots;
  // Here a card that is no longer known leaves its slot empty, and the others keep their places.
  for (size_t slot = 0; slot < slots.size(); ++slot) slots[slot] = ChessCard::fromValue(map[std::to_string(slot + 1)]);
  return slots;
}

ChessCards listFieldedCards(const ChessSlots& slots) {
  ChessCards cards;
  for (const ChessCard& card : slots)
    if (card) cards.push_back(card);
  return cards;
}
