#include "qel/gameplay/events/miniGame/view/plane/PlaneWarBaseMediator.h"

#include "engine/nodes/Actions.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/controller/PlaneWarSystem.h"
#include "qel/gameplay/events/miniGame/view/GameEffects.h"
#include "qel/gameplay/events/miniGame/view/plane/PlaneWarGameMediator.h"
#include "qel/utils/qelAudio.h"
#include "vosk/Injector.h"
#include "vosk/PopupDelegate.h"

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
  _game = static_cast<PlaneWarGameMediator*>(addSubLayer(getInjector()->createView("PlaneWarGameView"), 5));
  _game->enterWithData(Value::map({{"pointId", _pointId}}));
}

void PlaneWarBaseMediator::runSleepAnim(Callback<void()> callback) {
  _isCounting = true;
  Node* count = child("count");
  act::List steps{act::show()};
  for (const char* number : {"3", "2", "1"}) {
    steps.push_back(act::call([count, number] {
      count->setText("txt_count", number);
      GameEffects::bump(count->child("txt_count"));
      qelAudio::play("Se_Arcade_Count");
    }));
    steps.push_back(act::delay(0.7f));
  }
  steps.push_back(act::hide());
  steps.push_back(act::call(whileAlive([this, callback] {
    _isCounting = false;
    callback();
  })));
  count->runAction(act::sequence(std::move(steps)));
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
  PopupDelegate answers;
  answers.on("onContinue", whileAlive([onContinue](const Value&) { onContinue(); }));
  answers.on("onLeave", whileAlive([onLeave](const Value&) { onLeave(); }));
  dispatch(PopupEvent(viewName, data, answers, 156));
}
