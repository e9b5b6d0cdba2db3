#include "qel/gameplay/events/miniGame/view/plane/PlaneWarBaseMediator.h"

#include <utility>

#include "qel/base/game/GameEvents.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/controller/PlaneWarSystem.h"
#include "qel/gameplay/events/miniGame/view/GamePause.h"
#include "qel/gameplay/events/miniGame/view/plane/PlaneWarGameMediator.h"
#include "vosk/Injector.h"

void PlaneWarBaseMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  mapEventListener(EVT_RESIGN_ACTIVE, &PlaneWarBaseMediator::onLeftAlone);
  mapEventListener(EVT_BECOME_ACTIVE, &PlaneWarBaseMediator::onReturned);
}

// Called when the player turns to another window.
void PlaneWarBaseMediator::onLeftAlone() {
  if (_isCounting)
    _isLeftInCount = true;
  else if (!_isBetweenRuns)
    _game->onClickBack();
}

void PlaneWarBaseMediator::adjustLayout(const LayoutFrame& frame) {
  QelAreaViewMediator::adjustLayout(frame);
  adaptBackground(child("backgroundBG"));
}

PlaneWarSystem* PlaneWarBaseMediator::getPlaneWarSystem() const { return _miniGameSystem->getPlaneWarSystem(); }

void PlaneWarBaseMediator::onClickBack() {
  if (!_isBetweenRuns)
    _game->onClickBack();
  else if (!_isCounting)
    leave();
}

void PlaneWarBaseMediator::rCreateGameView() {
  if (_game) _game->getView()->removeFromParent();
  const Ref<Node> view = getInjector()->createView("PlaneWarGameView");
  fitWithScreen(*view, *getView());
  _game = static_cast<PlaneWarGameMediator*>(addSubLayer(view, 5));
  _game->enterWithData(Value::map({{"pointId", _pointId}}));
}

void PlaneWarBaseMediator::runSleepAnim(Callback<void()> callback) {
  _isCounting = true;
  GamePause::countIn(*this, child("count"), [this, callback] {
    _isCounting = false;
    callback();
    if (std::exchange(_isLeftInCount, false)) _game->onClickBack();
  });
}

void PlaneWarBaseMediator::runGame() { _game->runGame(); }

void PlaneWarBaseMediator::startRun() {
  runSleepAnim([this] {
    runGame();
    setPopPasueTip(false);
  });
}

void PlaneWarBaseMediator::resume() { _game->resume(); }

bool PlaneWarBaseMediator::isGameOver() const { return !_game || _game->isGameOver(); }

void PlaneWarBaseMediator::showPause(std::string_view viewName, const Value& data, Callback<void()> onContinue,
                                     Callback<void()> onLeave) {
  // The run's pause button can be pressed during the count. The count then simply goes on.
  if (_isCounting || std::exchange(_isPaused, true)) return;
  const auto goOn = [this, onContinue] {
    _isPaused = false;
    isGameOver() ? onContinue() : runSleepAnim(onContinue);
  };
  const auto leaveRun = [this, onLeave] {
    _isPaused = false;
    onLeave();
  };
  GamePause::show(*this, viewName, data, goOn, leaveRun);
}
