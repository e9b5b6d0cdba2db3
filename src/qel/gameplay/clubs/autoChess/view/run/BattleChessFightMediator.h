#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/rules/autoChess/ChessCard.h"
#include "qel/utils/qelAudio.h"

// Shows the fight of a stage, which the server has already decided. The cards rush at the boss one by one. At the end
// of a run, the reward cards follow. Opens with {`stageId`, `power`, `fightCards`, `serverData`: {`win`, `rewards`}}.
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
