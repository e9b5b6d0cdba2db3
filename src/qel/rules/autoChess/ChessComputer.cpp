#include "qel/rules/autoChess/ChessComputer.h"

#include <algorithm>

#include "qel/rules/autoChess/ChessBonds.h"

namespace {

// A card is bought only if it is worth more than this share of the slots' combat.
constexpr int64_t kLeastGainPercent = 5;

struct ChessPlacing {
  size_t slot = 0;
  int64_t gain = 0;
};

// Returns the first free slot, or without one the slot whose card can best be replaced. The gain is 0 if the card
// doesn't help.
ChessPlacing findBestSlot(const ChessSeat& seat, const ChessCard& card) {
  const int64_t before = seat.getCombat();
  const bool hasRoom = seat.countFielded() < seat.getOpenSlotCount();
  ChessPlacing best;
  for (size_t slot = 0; slot < seat.getOpenSlotCount(); ++slot) {
    if (hasRoom && seat.getSlots()[slot]) continue;
    ChessSlots slots = seat.getSlots();
    slots[slot] = card;
    if (const int64_t gain = ChessBonds(slots).getCombat() - before; gain > best.gain) best = {slot, gain};
    if (hasRoom) break;
  }
  return best;
}

bool fieldBestHandCard(ChessSeat& seat) {
  ChessPlacing best;
  size_t bestCard = 0;
  for (size_t card = 0; card < seat.getHand().size(); ++card)
    if (const ChessPlacing placing = findBestSlot(seat, seat.getHand()[card]); placing.gain > best.gain) {
      best = placing;
      bestCard = card;
    }
  if (best.gain == 0) return false;
  if (seat.getSlots()[best.slot]) seat.sell(best.slot);
  seat.field(bestCard);
  return true;
}

int64_t weighOffer(const ChessSeat& seat, const ChessCard& offer) {
  const int copies = seat.countPlainCopies(*offer.info);
  if (copies == 2) return offer.info->goldCombat;
  // Three equal cards merge into a gold one, so each copy that the player has already makes the offer worth more.
  return findBestSlot(seat, offer).gain + copies * offer.info->combat / 2;
}

bool buyBestOffer(ChessSeat& seat) {
  int64_t bestWorth = seat.getCombat() * kLeastGainPercent / 100;
  std::optional<size_t> best;
  for (size_t offer = 0; offer < seat.getShop().size(); ++offer)
    if (const int64_t worth = weighOffer(seat, seat.getShop()[offer]); worth > bestWorth) {
      bestWorth = worth;
      best = offer;
    }
  if (!best || seat.checkBuy(*best) != ChessProblem::kNone) return false;
  seat.buy(*best);
  return true;
}

// True if the player can raise the shop's level, has at most two open slots without a card, and can still pay for a
// card afterwards by selling another.
bool hasCoinsToSpare(const ChessSeat& seat) {
  return seat.checkLevelUp() == ChessProblem::kNone && seat.countFielded() + 2 >= seat.getOpenSlotCount() &&
         seat.getCoins() - *seat.getLevelUpPrice() >= ChessPrices::get().card - ChessPrices::get().sale;
}

}  // namespace

void ChessComputer::plan(ChessSeat& seat, const ChessDeck& deck, Random& random) {
  const ChessPrices& prices = ChessPrices::get();
  seat.setLocked(false);
  if (hasCoinsToSpare(seat)) seat.levelUp();
  while (true) {
    if (fieldBestHandCard(seat) || buyBestOffer(seat)) continue;
    if (seat.getCoins() < prices.card + prices.refresh || seat.checkRefresh() != ChessProblem::kNone) return;
    seat.refresh(deck, random);
  }
}
