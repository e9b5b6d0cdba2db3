#pragma once

#include "qel/base/server/Request.h"
#include "qel/gameplay/clubs/autoChess/model/AutoChess.h"
#include "qel/gameplay/clubs/autoChess/model/AutoChessFight.h"
#include "qel/rules/autoChess/CardLibraryRules.h"
#include "vosk/Actor.h"

class AutoChessService;
class SystemKeeper;

// Auto chess alone: runs through the stages, and the cards that they pay. The server decides every step.
class AutoChessSystem : public Actor {
 public:
  const AutoChessFight& getAutoChessFight() const { return _fight; }
  AutoChess& getAutoChess() { return _autoChess; }
  // While a free run is left.
  bool battleChessHasRedPoint() const;

  // The run. Places count from 1. After a refusal the whole run is fetched anew.
  void requesteInGame();
  void buyFightCard(size_t shopIndex);
  void sellFightCard(size_t slot);
  void joinFightCard(size_t handIndex);
  void levelupShop();
  void refreshShop();
  // Asks for the other state than this.
  void lockShop(int lock);
  void goFight(int stageId, int64_t power, const ChessCards& fightCards);
  // The position only comes back in the event.
  void flopCard(int position);
  void refreshAllData();

  // The collection.
  static AttrValues getAttrInfoById(std::string_view cardId, int quality) {
    return CardLibraryRules::getAttributes(cardId, quality);
  }
  static int64_t getAttrCombat(const AttrValues& attrInfo) { return CardLibraryRules::getPower(attrInfo); }
  // What could go onto the card table, the best first.
  CardEntries getShowCardList() const;
  // `materials`: ComposeMaterialType to {`consumeCardId`, `consumeCardQuality`}.
  void requestComposeCard(std::string_view cardId, int quality, const Value& materials);
  void insertCard(std::string_view cardId, int quality, const Value& slotId);
  void unsetCard(const Value& slotId);

  // A first page drops what was held.
  void requestRankList(int rankType, int64_t first, int64_t last, Callback<void()> callback);
  int getHeldRankType() const { return _heldRankType; }

  void synchronizeFight(const Value& data) { _fight.synchronize(data); }
  void syncDelFight(const Value& data) { _fight.syncDelFight(data); }
  bool hasRedPoint() override { return battleChessHasRedPoint(); }
  void syncDiff(std::string_view part, const Value& data) override;
  void syncDel(std::string_view, const Value& data) override { syncDelFight(data); }

 private:
  ResponseCallback orRefresh(Callback<void(const Value& data)> then);
  // The same, for a step after which the screen only draws itself anew.
  ResponseCallback thenRedraw(std::string tipKey = {});

  Inject<AutoChessService> _autoChessService{this};
  Inject<SystemKeeper> _systemKeeper{this};
  AutoChessFight _fight;
  AutoChess _autoChess;
  int _heldRankType = 0;
};
