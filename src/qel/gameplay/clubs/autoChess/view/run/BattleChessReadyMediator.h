#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class AutoChessFight;
class AutoChessSystem;
class ChessBondsWidget;
class ChessHandWidget;
class ChessShopWidget;
class ChessSlotsWidget;

// What the player has selected: nothing, a card of the shop, or a card of the hand. A dark mask covers all controls
// that can't be used with the selection.
enum class kReadyState { none, buyCard, playCard };

// The screen on which the player prepares for a stage of a run, with the boss, the shop, the slots and the hand. It
// redraws itself after each move.
class BattleChessReadyMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void resumeWithData(const Value& data) override;
  std::string getMusicId() const override { return "Mus_Active_Card_1"; }

 private:
  void bindControls();
  void bindTable();
  void playEntrance();
  void redraw();
  void showHeader();
  void setState(kReadyState state);

  void onClickBack();
  void onClickMask();
  void onClickFightArea();
  void play(size_t handCard);
  void onTouchGoFight(Node* button, TouchEventType type);
  void onClickGoFight();
  void goFight();
  void onFought(const Event& event);

  Inject<AutoChessSystem> _autoChessSystem{this};
  const AutoChessFight* _fight = nullptr;
  kReadyState _state = kReadyState::none;
  ChessShopWidget* _shop = nullptr;
  ChessHandWidget* _hand = nullptr;
  ChessSlotsWidget* _slots = nullptr;
  ChessBondsWidget* _bonds = nullptr;
};
