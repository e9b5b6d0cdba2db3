#pragma once

#include <string>
#include <string_view>

#include "engine/nodes/Node.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class MiniGameSystem;

class PlaneWarGameMediator;
class PlaneWarSystem;

// Base of the screens on which the plane war is played. It lays the game over them, and counts each run in.
class PlaneWarBaseMediator : public QelAreaViewMediator, public LeavingScreen {
 public:
  void onRegister() override;
  // Pauses a run; between runs, leaves the screen.
  void onClickBack() override;
  void adjustLayout(const LayoutFrame& frame) override;
  std::string getMusicId() const override { return "Mus_Dafeiji"; }

  PlaneWarGameMediator* getGame() const { return _game; }

 protected:
  // Takes {`pointId`: the level}.
  void initData(const Value& data) { _pointId = data["pointId"].asText(); }
  Node* getMainPanel() { return child("main"); }
  PlaneWarSystem* getPlaneWarSystem() const;

  // Makes a new game screen, with a run that waits for its start.
  void rCreateGameView();
  // Counts 3, 2, 1, then calls back.
  void runSleepAnim(Callback<void()> callback);
  void runGame();
  // Counts the run in, then starts it.
  void startRun();
  void resume();
  bool isGameOver() const;
  bool getIsRunGame() const { return _isCounting || !_isBetweenRuns; }
  // Call it with true when a run has ended, and with false when one has started.
  void setPopPasueTip(bool isSet) { _isBetweenRuns = isSet; }

  // Opens the pause. If the player goes on, the run is counted in before `onContinue` is called.
  void showPause(std::string_view viewName, const Value& data, Callback<void()> onContinue, Callback<void()> onLeave);
  virtual void leave() { dismiss(); }

  Inject<MiniGameSystem> _miniGameSystem{this};

 private:
  void onLeftAlone();
  void onReturned() { _isLeftInCount = false; }

  std::string _pointId;
  PlaneWarGameMediator* _game = nullptr;
  bool _isBetweenRuns = true, _isCounting = false, _isLeftInCount = false, _isPaused = false;
};
