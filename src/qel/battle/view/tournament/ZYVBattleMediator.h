#pragma once

#include "qel/battle/view/BattleMainMediator.h"

// The replay of a tournament battle, with both teams' numbers at its end.
class ZYVBattleMediator : public BattleMainMediator {
 public:
  // {`isMine`, `isLeft`, `statist`, `winnerId`}. A tap or some seconds lead on to the delegate's `showResult`.
  void showZyvResultView(const Value& outcome, const Value& record);

 protected:
  Ref<TeamInfoWidget> createTeamInfo(Node* node, bool isMine) override;

 private:
  void leadOn();

  bool _isResultShown = false, _hasLedOn = false;
};
