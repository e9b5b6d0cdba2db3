#pragma once

#include "qel/gameplay/clubs/autoChess/model/AutoChessCard.h"
#include "qel/gameplay/clubs/autoChess/model/AutoChessCardDesk.h"
#include "qel/gameplay/clubs/autoChess/model/AutoChessRankList.h"
#include "qel/gameplay/clubs/autoChess/model/CardEntry.h"

// The player's card library and card table. Nothing is ever removed: what is used up comes as 0.
class AutoChess {
 public:
  using Cards = std::map<std::string, autoChess::AutoChessCard>;

  // {`fightCardLib`, `fightCardTable`}
  void synchronize(const Value& data);
  void syncRankData(const Value& data) { _rankList.synchronize(data); }

  // The free copies, and those on the card table.
  const Cards& getCardsMap() const { return _cardsMap; }
  const Cards& getUsingCardsMap() const { return _usingCardsMap; }
  const std::map<int, AutoChessCardDesk>& getDeskMap() const { return _deskMap; }
  // Empty for a slot that was never used.
  AutoChessCardDesk getDesk(int slotId) const;
  // Of the cards that the tables know.
  CardEntries listFreeCopies() const;

  AutoChessRankList& getRankList() { return _rankList; }

 private:
  Cards _cardsMap, _usingCardsMap;
  std::map<int, AutoChessCardDesk> _deskMap;
  AutoChessRankList _rankList;
};
