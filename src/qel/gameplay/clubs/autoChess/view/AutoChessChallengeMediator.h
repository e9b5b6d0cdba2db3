#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class Actor;
class AutoChessSystem;
class DevelopSystem;

// The card room: how far the player has come, what the next run costs, and the ways to all else of auto chess.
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
  // The duels, which are played with the same cards.
  Inject<Actor> _pvpSystem{this, "BattleChessPvpSystem"};
  Inject<DevelopSystem> _developSystem{this};
};
