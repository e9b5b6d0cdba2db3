#pragma once

#include "qel/rules/autoChess/ChessBonds.h"
#include "qel/rules/autoChess/ChessSeat.h"

// The player's run, as the server last told it. After a run it says what turning over the next reward card costs.
class AutoChessFight {
 public:
  void synchronize(const Value& data);
  void syncDelFight(const Value& data);

  bool getInGame() const { return _inGame; }
  // Returns the stage of the run, or after a run the stage at which it ended.
  int getStageId() const { return _seat.getRound(); }
  int getBestStage() const { return _bestStage; }
  int getFreeTimes() const { return _freeTimes; }
  int getChallengeTimes() const { return _challengeTimes; }
  // Returns the diamonds for turning over the next reward card of the last run: 0 while it is free, std::nullopt if
  // there is no further one.
  std::optional<int64_t> getNextFlopPrice() const;

  // Returns the player's coins, shop, hand and slots in the run. Its checks say which moves are possible.
  const ChessSeat& getSeat() const { return _seat; }
  int getCurrency() const { return _seat.getCoins(); }
  int getShopLevel() const { return _seat.getShopLevel(); }
  int getIsLock() const { return _seat.isLocked(); }
  int getIsRefreshShopOnStageOne() const { return _seat.hasRefreshedOnFirstStage(); }
  const ChessCards& getShopCardList() const { return _seat.getShop(); }
  const ChessCards& getHandCardList() const { return _seat.getHand(); }
  const ChessSlots& getFightCardList() const { return _seat.getSlots(); }
  size_t figthCardCount() const { return _seat.countFielded(); }
  int64_t getCombat() const { return _combat; }
  int getSectCountBySectType(std::string_view sect) const { return ChessBonds(_seat.getSlots()).getCount(sect); }
  int getHeroTypeCountByType(std::string_view type) const { return ChessBonds(_seat.getSlots()).getCount(type); }

 private:
  ChessSeat _seat{ChessMode::kRun};
  int64_t _combat = 0;
  int _bestStage = 0, _freeTimes = 0, _challengeTimes = 0, _flopCount = 0;
  bool _inGame = false, _hasFlops = false;
};
