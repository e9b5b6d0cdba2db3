#pragma once

#include <optional>

#include "qel/rules/autoChess/ChessProblem.h"
#include "qel/rules/autoChess/ChessRow.h"

class Random;

// In coins of the run or match.
struct ChessPrices {
  int startCoins, roundCoins;
  int card, refresh, sale;
  // From the first level to the second, and so on.
  std::vector<int> levelUps;
  // Counted from 1.
  int topLevel;

  static const ChessPrices& get();
};

enum class ChessMode { kRun, kMatch };

// All that one player has at the table, alone or against others, and what he may do with it. Each move has a check,
// which must have passed. Places in shop, hand and slots count from 0.
class ChessSeat {
 public:
  explicit ChessSeat(ChessMode mode) : _mode(mode) {}

  // The first stage or round: coins, and a shop.
  void begin(const ChessDeck& deck, Random& random);
  // More coins, and a new shop unless it was locked.
  void beginNextRound(const ChessDeck& deck, Random& random);

  ChessProblem checkBuy(size_t offer) const;
  // Into the hand. Gives whether three cards became a gold one.
  bool buy(size_t offer);
  ChessProblem checkField(size_t handCard) const;
  void field(size_t handCard);
  // A run keeps its last card in the slots, and sells none from the hand.
  ChessProblem checkSell(size_t slot) const;
  void sell(size_t slot);
  ChessProblem checkSellFromHand(size_t handCard) const;
  void sellFromHand(size_t handCard);
  // The two slots change what they hold.
  ChessProblem checkMove(size_t from, size_t to) const;
  void move(size_t from, size_t to) { std::swap(_slots[from], _slots[to]); }

  // A run's first stage has one refresh and no level-up.
  ChessProblem checkRefresh() const;
  void refresh(const ChessDeck& deck, Random& random);
  ChessProblem checkLevelUp() const;
  void levelUp();
  void setLocked(bool isLocked) { _isLocked = isLocked; }

  void addCoins(int coins) { _coins += coins; }
  // As if it were bought.
  bool addCard(const ChessCardInfo& card);

  // The stage of a run.
  int getRound() const { return _round; }
  bool isFirstStage() const { return _mode == ChessMode::kRun && _round == 1; }
  bool hasRefreshedOnFirstStage() const { return _hasRefreshedOnFirstStage; }
  int getCoins() const { return _coins; }
  // From 0.
  int getShopLevel() const { return _shopLevel; }
  // Nothing at the top.
  std::optional<int> getLevelUpPrice() const;
  bool isLocked() const { return _isLocked; }
  const ChessCards& getShop() const { return _shop.cards; }
  const ChessCards& getHand() const { return _hand.cards; }
  // Both close up when the shop is dealt anew.
  const ChessRow& getShopRow() const { return _shop; }
  const ChessRow& getHandRow() const { return _hand; }
  const ChessSlots& getSlots() const { return _slots; }
  // In a match the shop's level opens them.
  size_t getOpenSlotCount() const;
  size_t countFielded() const;
  int countPlainCopies(const ChessCardInfo& card) const;
  int64_t getCombat() const;

  // {stageId, currency, shopLevel, isLock, isRefreshShopOnStageOne, shop, shopGaps, hand, handGaps, fight, combat}
  Value toValue() const;
  // Takes what is there of these.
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
