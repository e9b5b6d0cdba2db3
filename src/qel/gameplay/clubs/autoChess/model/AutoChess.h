#pragma once

#include "qel/gameplay/clubs/autoChess/model/AutoChessCard.h"
#include "qel/gameplay/clubs/autoChess/model/AutoChessCardDesk.h"
#include "qel/gameplay/clubs/autoChess/model/AutoChessRankList.h"
#include "qel/gameplay/clubs/autoChess/model/CardEntry.h"

// The cards that the player owns (the library), and those on the card table, where they strengthen the heroes. Entries
// are never removed: cards that are used up have a count of 0.
class AutoChess {
 public:
  using Cards = std::map<std::string, autoChess::AutoChessCard>;

  // Reads the changes {`fightCardLib`, `fightCardTable`}.
  void synchronize(const Value& data);
  void syncRankData(const Value& data) { _rankList.synchronize(data); }

  // Return the cards that are free and those on the card table, both by card id, and the table's slots by slot id.
  const Cards& getCardsMap() const { return _cardsMap; }
  const Cards& getUsingCardsMap() const { return _usingCardsMap; }
  const std::map<int, AutoChessCardDesk>& getDeskMap() const { return _deskMap; }
  // Returns an empty slot if the player has never used it.
  AutoChessCardDesk getDesk(int slotId) const;
  // Returns an entry for each card and quality of which the player has free copies. Cards that the tables don't know
  // are left out.
  CardEntries listFreeCopies() const;

  AutoChessRankList& getRankList() { return _rankList; }

 private:
  Cards _cardsMap, _usingCardsMap;
  std::map<int, AutoChessCardDesk> _deskMap;
  AutoChessRankList _rankList;
};
