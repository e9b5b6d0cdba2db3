#pragma once

#include "qel/battle/view/BattleMainMediator.h"

// The replay of a tournament battle. When it ends or the player skips it, both players' damage, healing and unique
// skills are compared.
class ZYVBattleMediator : public BattleMainMediator {
 public:
  // Shows both players' damage, healing and unique skills. `outcome` is {`isMine`, `isLeft`, `statist`, `winnerId`}.
  // After a tap or some seconds, the delegate's `showResult` is called.
  void showZyvResultView(const Value& outcome, const Value& record);

 protected:
  Ref<TeamInfoWidget> createTeamInfo(Node* node, bool isMine) override;

 private:
  void leadOn();

  bool _isResultShown = false, _hasLedOn = false;
};
