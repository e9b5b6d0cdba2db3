#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class Actor;
class AutoChessSystem;
class DevelopSystem;

// The entrance of auto chess: shows how far the player has come and what the next run costs, and leads to all its other
// screens.
class AutoChessChallengeMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;
  std::string getMusicId() const override { return "Mus_Active_Card_1"; }

 private:
  void bindButtons();
  void refreshView();
  void showProgress();
  void showCost();
  void onClickChallenge();
  void onClickCollection();
  void onClickFlop();
  void onInGame();
  void onFlopped(const Event& event);

  Inject<AutoChessSystem> _autoChessSystem{this};
  // The System of battle chess, which is played with the same cards against other players.
  Inject<Actor> _pvpSystem{this, "BattleChessPvpSystem"};
  Inject<DevelopSystem> _developSystem{this};
};
