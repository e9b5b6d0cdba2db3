/*
 * Keeps one player's coins, shop, hand and slots, and carries out the moves on them. A card goes
 * from the shop to the hand by `buy`, from there to a slot by `field`, and leaves for coins by a
 * sale; three plain copies merge as soon as the third arrives. The moves themselves don't test
 * their conditions, so the matching check has to come first. The shop's level drives the number of
 * offers, their highest level and, in a match, the open slots.
 */
#include "qel/rules/autoChess/ChessSeat.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/rules/autoChess/ChessBonds.h"

namespace {

constexpr int kCopiesForGold = 3;
// How many cards the shop offers, and how many slots are open in a match, at the shop's first level. Each further level
// adds one of both.
constexpr int kFirstOfferCount = 3, kFirstMatchSlotCount = 4;

ChessPrices readChessPrices() {
  ChessPrices prices{.startCoins = DataReader::getConfigValue("AutoChessGame_StartCoins").asInt32(),
                     .roundCoins = DataReader::getConfigValue("AutoChessGame_StageCoins").asInt32(),
                     .card = DataReader::getConfigValue("AutoChessGame_BuyCardCost").asInt32(),
                     .refresh = DataReader::getConfigValue("AutoChessGame_FreshCost").asInt32(),
                     .sale = DataReader::getConfigValue("AutoChessGame_SellCardCost").asInt32(),
                     .topLevel = DataReader::getConfigValue("AutoChessGame_ShopMaxLevel").asInt32()};
  for (const Value& price : DataReader::getConfigValue("AutoChessGame_ShopUpgradeCost").items())
    prices.levelUps.push_back(price.asInt32());
  return prices;
}

}  // namespace

const ChessPrices& ChessPrices::get() {
  // Read once, at the first call, and shared by all seats from then on.
  static const ChessPrices prices = readChessPrices();
  return prices;
}

void ChessSeat::begin(const ChessDeck& deck, Random& random) {
  *this = ChessSeat(_mode);
  // Everything but the mode has just been reset, so the starting coins must be set after that.
  _coins = ChessPrices::get().startCoins;
  deal(deck, random);
}

void ChessSeat::beginNextRound(const ChessDeck& deck, Random& random) {
  ++_round;
  _coins += ChessPrices::get().roundCoins;
  // The lock holds for one change of round: it is cleared here even as it spares the old shop.
  // Unspent coins carry over in either case.
  if (!std::exchange(_isLocked, false)) deal(deck, random);
}

void ChessSeat::deal(const ChessDeck& deck, Random& random) {
  // The shop's level counts from 0 and that of an offer from 1. At shop level 2 the offers up to
  // level 3 take part, and 3 + 2 = 5 cards are dealt. If no offer fits, the shop stays empty.
  ChessCards offered;
  for (const ChessOffer& offer : deck)
    if (offer.level <= _shopLevel + 1) offered.push_back({offer.card});
  _shop = {};
  // The hand closes up together with the new shop, when all places change anyway.
  _hand.gaps.clear();
  for (int i = 0; i < kFirstOfferCount + _shopLevel && !offered.empty(); ++i) _shop.add(Lots::pick(offered, random));
}

// ---- Cards

ChessProblem ChessSeat::checkBuy(size_t offer) const {
  if (offer >= getShop().size()) return ChessProblem::kNoSuchCard;
  return _coins < ChessPrices::get().card ? ChessProblem::kTooFewCoins : ChessProblem::kNone;
}

// Without `checkBuy` the coins could fall below 0, and the index could lie outside the shop.
bool ChessSeat::buy(size_t offer) {
  _coins -= ChessPrices::get().card;
  return addCard(*_shop.take(offer).info);
}

bool ChessSeat::addCard(const ChessCardInfo& card) {
  _hand.add({&card});
  return merge(card);
}

// The gold card takes the place of the first of its three cards: in a slot if one of them is there, otherwise in the
// hand.
bool ChessSeat::merge(const ChessCardInfo& card) {
  if (countPlainCopies(card) < kCopiesForGold) return false;
  const ChessCard plain{&card};
  // Slots are searched before the hand, so a merge never takes a fielded card out of play without
  // putting the gold one in its place.
  const auto slot = std::ranges::find(_slots, plain);
  (slot != _slots.end() ? *slot : *std::ranges::find(_hand.cards, plain)).isGold = true;
  // The copy that has turned gold no longer equals `plain`, so it survives while the other two are
  // removed. With one copy in a slot and two in the hand, the slot turns gold and the hand loses
  // both.
  std::ranges::replace(_slots, plain, ChessCard());
  // Runs from the back, because taking a card moves the indices of those behind it.
  for (size_t index = getHand().size(); index-- > 0;)
    if (getHand()[index] == plain) _hand.take(index);
  return true;
}

ChessProblem ChessSeat::checkField(size_t handCard) const {
  if (handCard >= getHand().size()) return ChessProblem::kNoSuchCard;
  return countFielded() >= getOpenSlotCount() ? ChessProblem::kSlotsFull : ChessProblem::kNone;
}

// Takes the first empty slot. `checkField` ensures that there is one, and as fewer cards are
// fielded than slots are open, the first empty slot is an open one.
void ChessSeat::field(size_t handCard) { *std::ranges::find(_slots, nullptr, &ChessCard::info) = _hand.take(handCard); }

ChessProblem ChessSeat::checkSell(size_t slot) const {
  if (slot >= _slots.size() || !_slots[slot]) return ChessProblem::kNoSuchCard;
  return _mode == ChessMode::kRun && countFielded() == 1 ? ChessProblem::kLastCard : ChessProblem::kNone;
}

void ChessSeat::sell(size_t slot) {
  _slots[slot] = {};
  // A gold card brings the same coins as a plain one.
  _coins += ChessPrices::get().sale;
}

ChessProblem ChessSeat::checkSellFromHand(size_t handCard) const {
  return _mode == ChessMode::kMatch && handCard < getHand().size() ? ChessProblem::kNone : ChessProblem::kNoSuchCard;
}

void ChessSeat::sellFromHand(size_t handCard) {
  _hand.take(handCard);
  _coins += ChessPrices::get().sale;
}

ChessProblem ChessSeat::checkMove(size_t from, size_t to) const {
  // Only the source needs a card. The target may be empty or taken, but must be open.
  if (from >= _slots.size() || !_slots[from]) return ChessProblem::kNoSuchCard;
  return to < getOpenSlotCount() ? ChessProblem::kNone : ChessProblem::kSlotClosed;
}

// ---- The shop

ChessProblem ChessSeat::checkRefresh() const {
  if (isFirstStage() && _hasRefreshedOnFirstStage) return ChessProblem::kFirstStage;
  if (_isLocked) return ChessProblem::kShopLocked;
  return _coins < ChessPrices::get().refresh ? ChessProblem::kTooFewCoins : ChessProblem::kNone;
}

void ChessSeat::refresh(const ChessDeck& deck, Random& random) {
  _coins -= ChessPrices::get().refresh;
  // Once set, the flag stays set in later stages; `begin` clears it.
  _hasRefreshedOnFirstStage |= isFirstStage();
  deal(deck, random);
}

std::optional<int> ChessSeat::getLevelUpPrice() const {
  const ChessPrices& prices = ChessPrices::get();
  // With a top level of 5, shop level 4 is the highest and has no price. A shorter price list ends
  // the climb earlier.
  if (_shopLevel + 1 >= prices.topLevel || _shopLevel >= std::ssize(prices.levelUps)) return {};
  return prices.levelUps[static_cast<size_t>(_shopLevel)];
}

ChessProblem ChessSeat::checkLevelUp() const {
  if (isFirstStage()) return ChessProblem::kFirstStage;
  const std::optional<int> price = getLevelUpPrice();
  if (!price) return ChessProblem::kTopLevel;
  return _coins < *price ? ChessProblem::kTooFewCoins : ChessProblem::kNone;
}

void ChessSeat::levelUp() {
  // The price depends on the current level, so it is paid before the level rises. The cards on
  // offer stay as they are until the next deal.
  _coins -= *getLevelUpPrice();
  ++_shopLevel;
}

// ---- How it stands

size_t ChessSeat::getOpenSlotCount() const {
  if (_mode == ChessMode::kRun) return kChessSlotCount;
  // A match opens 4 slots at shop level 0 and 6 at level 2, but no more than the row has.
  return std::min(kChessSlotCount, static_cast<size_t>(kFirstMatchSlotCount + _shopLevel));
}

size_t ChessSeat::countFielded() const {
  return kChessSlotCount - static_cast<size_t>(std::ranges::count(_slots, nullptr, &ChessCard::info));
}

int ChessSeat::countPlainCopies(const ChessCardInfo& card) const {
  // Gold cards don't count, so they can't take part in another merge.
  return static_cast<int>(std::ranges::count(_slots, ChessCard{&card}) +
                          std::ranges::count(getHand(), ChessCard{&card}));
}

int64_t ChessSeat::getCombat() const { return ChessBonds(_slots).getCombat(); }

Value ChessSeat::toValue() const {
  // `combat` is derived from the slots, so `synchronize` doesn't read it back.
  return Value::map({{"stageId", _round},
                     {"currency", _coins},
                     {"shopLevel", _shopLevel},
                     {"isLock", int{_isLocked}},
                     {"isRefreshShopOnStageOne", int{_hasRefreshedOnFirstStage}},
                     {"shop", writeChessCards(getShop())},
                     {"shopGaps", _shop.writeGaps()},
                     {"hand", writeChessCards(getHand())},
                     {"handGaps", _hand.writeGaps()},
                     {"fight", writeChessSlots(_slots)},
                     {"combat", getCombat()}});
}

void ChessSeat::synchronize(const Value& data) {
  _round = std::max(1, data["stageId"].asInt32(_round));
  _coins = data["currency"].asInt32(_coins);
  // Kept within the levels that exist, since the level serves as an index into the prices.
  _shopLevel = std::clamp(data["shopLevel"].asInt32(_shopLevel), 0, ChessPrices::get().topLevel - 1);
  if (data["isLock"]) _isLocked = data["isLock"].isOn();
  if (data["isRefreshShopOnStageOne"]) _hasRefreshedOnFirstStage = data["isRefreshShopOnStageOne"].isOn();
  // Cards and gaps are replaced separately: data with only one of them leave the other as it was.
  if (data["shop"]) _shop.cards = readChessCards(data["shop"]);
  if (data["shopGaps"]) _shop.readGaps(data["shopGaps"]);
  if (data["hand"]) _hand.cards = readChessCards(data["hand"]);
  if (data["handGaps"]) _hand.readGaps(data["handGaps"]);
  if (data["fight"]) _slots = readChessSlots(data["fight"]);
}
