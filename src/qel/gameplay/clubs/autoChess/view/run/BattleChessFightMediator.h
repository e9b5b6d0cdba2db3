#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/rules/autoChess/ChessCard.h"
#include "qel/utils/qelAudio.h"

// Shows a stage that the server has settled: {`stageId`, `power`, `fightCards`, `serverData`: {`win`, `rewards`}}. The
// cards charge the boss one by one; at the end of a run the reward cards follow.
class BattleChessFightMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Node* getSlot(size_t slot);
  void showBoss(const Value& stage);
  void showCards(const ChessCards& cards);
  void playFight();
  void hitBoss();
  void decide();
  void showResult();
  void onClickResult();

  size_t _cardCount = 0;
  double _hitPower = 0, _bossTotalPower = 0, _bossPower = 0;
  bool _hasWon = false, _isLastStage = false;
  qelAudio::Handle _heldSound = 0;
};
