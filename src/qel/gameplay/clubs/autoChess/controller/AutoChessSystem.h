#pragma once

#include "qel/base/server/Request.h"
#include "qel/gameplay/clubs/autoChess/model/AutoChess.h"
#include "qel/gameplay/clubs/autoChess/model/AutoChessFight.h"
#include "qel/rules/autoChess/CardLibraryRules.h"
#include "vosk/Actor.h"

class AutoChessService;
class SystemKeeper;

// Auto chess for one player: the runs through the stages, and the cards that the runs earn. The server decides every
// step.
class AutoChessSystem : public Actor {
 public:
  const AutoChessFight& getAutoChessFight() const { return _fight; }
  AutoChess& getAutoChess() { return _autoChess; }
  // True if auto chess is open to the player and a free run is left.
  bool battleChessHasRedPoint() const;

  // The requests of a run. Indexes and slots count from 1. If the server refuses a move, the game requests the whole
  // run anew.
  void requesteInGame();
  void buyFightCard(size_t shopIndex);
  void sellFightCard(size_t slot);
  void joinFightCard(size_t handIndex);
  void levelupShop();
  void refreshShop();
  // Locks or unlocks the shop. `lock` is its present state, 1 if it is locked.
  void lockShop(int lock);
  void goFight(int stageId, int64_t power, const ChessCards& fightCards);
  // Turns over a reward card. The server chooses the card without knowing `position`, which only comes back in
  // `EVT_AUTOCHESS_FLOPCARD_SUCC`.
  void flopCard(int position);
  void refreshAllData();

  // What the screens of the collection need.
  static AttrValues getAttrInfoById(std::string_view cardId, int quality) {
    return CardLibraryRules::getAttributes(cardId, quality);
  }
  static int64_t getAttrCombat(const AttrValues& attrInfo) { return CardLibraryRules::getPower(attrInfo); }
  // Returns the cards that the player can put onto the card table, the best first.
  CardEntries getShowCardList() const;
  // `quality` is that of the composed card. `materials` maps ComposeMaterialType to {`consumeCardId`,
  // `consumeCardQuality`}.
  void requestComposeCard(std::string_view cardId, int quality, const Value& materials);
  void insertCard(std::string_view cardId, int quality, const Value& slotId);
  void unsetCard(const Value& slotId);

  // Requests a page of a leaderboard. The rows that are held are dropped if the page begins at place 1 or belongs to
  // another leaderboard.
  void requestRankList(int rankType, int64_t first, int64_t last, Callback<void()> callback);
  int getHeldRankType() const { return _heldRankType; }

  void synchronizeFight(const Value& data) { _fight.synchronize(data); }
  void syncDelFight(const Value& data) { _fight.syncDelFight(data); }
  bool hasRedPoint() override { return battleChessHasRedPoint(); }
  void syncDiff(std::string_view part, const Value& data) override;
  void syncDel(std::string_view, const Value& data) override { syncDelFight(data); }

 private:
  // Return functions that handle the answer to a move. If the server refuses, they request the whole run anew. After a
  // success `orRefresh` calls `then`; `thenRedraw` shows the toast `tipKey`, if there is one, and the screen redraws
  // itself.
  ResponseCallback orRefresh(Callback<void(const Value& data)> then);
  ResponseCallback thenRedraw(std::string tipKey = {});

  Inject<AutoChessService> _autoChessService{this};
  Inject<SystemKeeper> _systemKeeper{this};
  AutoChessFight _fight;
  AutoChess _autoChess;
  int _heldRankType = 0;
};
