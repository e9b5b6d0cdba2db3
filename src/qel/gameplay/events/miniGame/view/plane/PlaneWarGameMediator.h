#pragma once

#include <string>

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/events/miniGame/model/plane/PlanePlayer.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarController.h"

// The plane war itself, laid over the screen that opens it. Takes {`pointId`: the level, `offset`: how far left the
// back button is moved}. Dispatches EVT_PLANEWAR_GAMEOVER once for each run that is won or lost.
class PlaneWarGameMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;

  // Makes a new run, which waits for `runGame`.
  void createPlaneWarController();
  void runGame();
  void pause();
  void resume();
  void onClickBack();

  bool isGameOver() const { return !_controller || _controller->getIsGameOver(); }
  PlaneWarController* getController() const { return _controller.get(); }
  PlanePlayer* getPlayer() const { return _controller ? _controller->getPlayer() : nullptr; }

  void refreshScorePanel();
  void refreshRewardPanel();

 private:
  void placeNodes(float offset);
  void refreshEnergy(float seconds);
  void onLoss();
  void onWin();
  void announceEnd(bool isWin);

  std::string _pointId;
  Ref<PlaneWarController> _controller;
  // A run can be both lost and won in one frame. Only what comes first counts.
  bool _hasEnded = false, _isShowingWin = false;
};
