#include "qel/gameplay/events/miniGame/view/MiniGameScreen.h"

#include "qel/assets/Shorthand.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/rules/miniGame/MiniGameRules.h"
#include "vosk/PopupDelegate.h"

void MiniGameScreen::onRegister() {
  QelAreaViewMediator::onRegister();
  ui::onTap(
      *this, child("btn_pause"), [this] { onClickBack(); }, "Se_Click_Open_2");
  setRunning(false);
}

void MiniGameScreen::setRunning(bool isRunning) {
  _isRunning = isRunning;
  _isPaused = false;
  child("btn_pause")->setVisible(isRunning);
}

void MiniGameScreen::setPaused(bool isPaused) {
  _isPaused = isPaused;
  onPauseChanged(isPaused);
}

void MiniGameScreen::onClickBack() {
  if (!_isRunning) return dismiss();
  setPaused(true);
  PopupDelegate answers;
  answers.on("onContinue", whileAlive([this](const Value&) { setPaused(false); }));
  answers.on("onLeave", whileAlive([this](const Value&) {
               setRunning(false);
               leaveRun();
             }));
  dispatch(PopupEvent("miniGamePauseView", {}, answers, 156));
}

void MiniGameScreen::showResult(const Value& settled, int64_t bestBefore) {
  if (!settled.has("response")) return dismiss();
  const Value& data = settled["response"]["data"];
  const Value result = Value::map(
      {{"score", data["score"]}, {"best", bestBefore}, {"rewards", MiniGameRules::toRewardList(data["reward"])}});
  const auto onClosed = [this](const Value& answer) { answer["again"].isOn() ? playAgain() : leaveRun(); };
  dispatch(PopupEvent("miniGameResultView", result, whileAlive(onClosed), 156));
}
