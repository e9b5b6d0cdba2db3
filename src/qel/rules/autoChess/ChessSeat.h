#pragma once

#include <optional>

#include "qel/rules/autoChess/ChessProblem.h"
#include "qel/rules/autoChess/ChessRow.h"

class Random;

// The prices at the table, in coins of the run or match.
struct ChessPrices {
  int startCoins, roundCoins;
  int card, refresh, sale;
  // The price from the shop's first level to the second, and so on.
  std::vector<int> levelUps;
  // The highest level, counted from 1.
  int topLevel;

  static const ChessPrices& get();
};

enum class ChessMode { kRun, kMatch };

// All that one player has at the table, alone or against others, and the moves that the player can make. Each move has
// a check, which the caller must have passed. Places in shop, hand and slots count from 0.
class ChessSeat {
 public:
  explicit ChessSeat(ChessMode mode) : _mode(mode) {}

  // Begins the first stage or round with coins and a shop.
  void begin(const ChessDeck& deck, Random& random);
  // Adds coins, and deals a new shop unless the player has locked the old one.
  void beginNextRound(const ChessDeck& deck, Random& random);

  ChessProblem checkBuy(size_t offer) const;
  // Puts the card into the hand. Returns true if three equal cards became a gold one.
  bool buy(size_t offer);
  ChessProblem checkField(size_t handCard) const;
  void field(size_t handCard);
  // In a run the last card in the slots can't be sold, nor any card in the hand.
  ChessProblem checkSell(size_t slot) const;
  void sell(size_t slot);
  ChessProblem checkSellFromHand(size_t handCard) const;
  void sellFromHand(size_t handCard);
  // A move exchanges what the two slots hold.
  ChessProblem checkMove(size_t from, size_t to) const;
  void move(size_t from, size_t to) { std::swap(_slots[from], _slots[to]); }

  // In the first stage of a run the player can refresh the shop only once, and not raise it.
  ChessProblem checkRefresh() const;
  void refresh(const ChessDeck& deck, Random& random);
  ChessProblem checkLevelUp() const;
  void levelUp();
  void setLocked(bool isLocked) { _isLocked = isLocked; }

  void addCoins(int coins) { _coins += coins; }
  // Adds a card to the hand as if the player had bought it. Returns true if three equal cards became a gold one.
  bool addCard(const ChessCardInfo& card);

  // The number of the round, or of a run's stage, from 1.
  int getRound() const { return _round; }
  bool isFirstStage() const { return _mode == ChessMode::kRun && _round == 1; }
  bool hasRefreshedOnFirstStage() const { return _hasRefreshedOnFirstStage; }
  int getCoins() const { return _coins; }
  // The shop's level, from 0.
  int getShopLevel() const { return _shopLevel; }
  // Returns std::nullopt at the top level.
  std::optional<int> getLevelUpPrice() const;
  bool isLocked() const { return _isLocked; }
  const ChessCards& getShop() const { return _shop.cards; }
  const ChessCards& getHand() const { return _hand.cards; }
  // The shop and the hand with their gaps, which close up when the shop is dealt anew.
  const ChessRow& getShopRow() const { return _shop; }
  const ChessRow& getHandRow() const { return _hand; }
  const ChessSlots& getSlots() const { return _slots; }
  // Returns how many slots are open. In a match that depends on the shop's level; in a run all are.
  size_t getOpenSlotCount() const;
  size_t countFielded() const;
  int countPlainCopies(const ChessCardInfo& card) const;
  int64_t getCombat() const;

  // Returns {stageId, currency, shopLevel, isLock, isRefreshShopOnStageOne, shop, shopGaps, hand, handGaps, fight,
  // combat}.
  Value toValue() const;
  // Reads the fields of `toValue` that the data have, and keeps the others.
  void synchronize(const Value& data);

 private:
  void deal(const ChessDeck& deck, Random& random);
  bool merge(const ChessCardInfo& card);

  ChessMode _mode;
  int _round = 1, _coins = 0, _shopLevel = 0;
  bool _isLocked = false, _hasRefreshedOnFirstStage = false;
  ChessRow _shop, _hand;
  ChessSlots _slots;
};
