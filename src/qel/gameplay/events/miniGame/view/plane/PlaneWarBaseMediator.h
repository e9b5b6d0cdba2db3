#pragma once

#include <string>
#include <string_view>

#include "engine/nodes/Node.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class MiniGameSystem;

class PlaneWarGameMediator;
class PlaneWarSystem;

// Base of the screens on which the plane war is played: it lays the game over them and counts it in.
class PlaneWarBaseMediator : public QelAreaViewMediator, public LeavingScreen {
 public:
  void onRegister() override;
  // During a run it pauses.
  void onClickBack() override;
  void adjustLayout(const LayoutFrame& frame) override;
  std::string getMusicId() const override { return "Mus_Dafeiji"; }

  PlaneWarGameMediator* getGame() const { return _game; }

 protected:
  // {`pointId`}
  void initData(const Value& data) { _pointId = data["pointId"].asText(); }
  Node* getMainPanel() { return child("main"); }
  PlaneWarSystem* getPlaneWarSystem() const;

  // A fresh game screen, with a run that waits.
  void rCreateGameView();
  // Counts 3, 2, 1.
  void runSleepAnim(Callback<void()> callback);
  void runGame();
  // The count, then the run.
  void startRun();
  void resume();
  bool isGameOver() const;
  bool getIsRunGame() const { return _isCounting || !_isBetweenRuns; }
  // Set whenever no run is under way.
  void setPopPasueTip(bool isSet) { _isBetweenRuns = isSet; }

  // Going on is counted in.
  void showPause(std::string_view viewName, const Value& data, Callback<void()> onContinue, Callback<void()> onLeave);
  // The back key between runs.
  virtual void leave() { dismiss(); }

  Inject<MiniGameSystem> _miniGameSystem{this};

 private:
  void onLeftAlone();
  void onReturned() { _isLeftInCount = false; }

  std::string _pointId;
  PlaneWarGameMediator* _game = nullptr;
  bool _isBetweenRuns = true, _isCounting = false, _isLeftInCount = false, _isPaused = false;
};
