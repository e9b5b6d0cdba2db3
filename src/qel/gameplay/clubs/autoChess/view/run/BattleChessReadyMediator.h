#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class AutoChessFight;
class AutoChessSystem;
class ChessBondsWidget;
class ChessHandWidget;
class ChessShopWidget;
class ChessSlotsWidget;

// What is selected: nothing, a card of the shop, a card of the hand. Only what goes with it lies above the mask.
enum class kReadyState { none, buyCard, playCard };

// Where a stage of a run is played: boss, shop, slots and hand. It draws itself anew when the System reports a step.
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
