#pragma once

#include "foundation/Event.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/MiniGameActivity.h"
#include "qel/gameplay/events/miniGame/model/proposal/ProposalController.h"
#include "qel/gameplay/events/miniGame/view/MiniGameScreen.h"

// The screen of the bubble game, with its lobby and the game in one garden.
class ProposalMediator : public MiniGameScreen {
 public:
  void setupUIViewHierarchy(const Value& data) override;
  void adjustLayout(const LayoutFrame& frame) override;
  const ProposalController& getController() const { return *_controller; }

 protected:
  void onPauseChanged(bool isPaused) override { isPaused ? _controller->pause() : _controller->resume(); }
  void leaveRun() override;
  void playAgain() override;
  void onDispose() override;

 private:
  void bindLobby();
  void showLobby(bool isShown);
  void refreshLobby();
  void onClickBegin();
  void begin();
  void onClickAddTimes();
  void startRun();
  void showState();
  void showTip();
  void onFullLove();
  void onGameEnd();
  void onResult(const Event& event) { showResult(event.getData(), _activity->getHistoryHighestScore()); }

  Ref<MiniGameActivity> _activity;
  Ref<ProposalController> _controller;
};
