#include "qel/battle/view/hud/BattleMenu.h"

#include <algorithm>

#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/utils/toast/ToastEvent.h"

BattleMenu::BattleMenu(Node* node, BattleMainMediator* screen, const BattleSceneData& data)
    : BaseWidget(node),
      _screen(screen),
      _auto(data.autoButton),
      _skip(data.skipButton),
      _isSpeedEnabled(data.speedButton.enabled),
      _isPauseEnabled(data.pauseButton.enabled && !data.pauseButton.locked),
      _speedLevels(data.speedLevels),
      _skipWait(data.skipButton.waitTime) {
  setupButton("left.btn_auto", data.autoButton, &BattleMenu::onClickAuto);
  setupButton("left.btn_speed", data.speedButton, &BattleMenu::onClickSpeed);
  setupButton("right.btn_skip", data.skipButton, &BattleMenu::onClickSkip);
  setupButton("right.btn_pause", data.pauseButton, &BattleMenu::onClickPause);
  fitSkipCaption();
  if (!_skip.locked || _skipWait <= 0) return;
  showSkipWait();
  screen->getContext()->schedule(whileAlive([this](ScheduledTask* task, double) {
                                   --_skipWait;
                                   showSkipWait();
                                   if (_skipWait <= 0) task->stop();
                                 }),
                                 1);
}

void BattleMenu::setupButton(const char* path, const BattleButtonState& state, void (BattleMenu::*onClick)()) {
  auto* button = child<Button>(path);
  button->setVisible(!state.inVisible);
  button->setGray(state.locked || !state.enabled);
  button->addTouchEventListener(whileAlive([this, onClick](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) (this->*onClick)();
  }));
}

void BattleMenu::setAuto(bool isAuto) {
  child<Button>("left.btn_auto")->setPictures(isAuto ? "btn_round_yellow.png" : "btn_round_blue.png");
}

void BattleMenu::setSpeedLevel(const std::string& level) {
  _speed = level;
  static constexpr const char* kFactors[] = {"x1", "x1.5", "x2", "x3", "x4"};
  const int number = level.size() == 2 ? std::clamp(level[1] - '1', 0, 4) : 0;
  child<Button>("left.btn_speed")->setTitleText(kFactors[number]);
}

void BattleMenu::setVisible(bool isVisible) {
  for (const char* path : {"left.btn_auto", "left.btn_speed", "right.btn_skip", "right.btn_pause"})
    child(path)->setVisible(isVisible);
}

void BattleMenu::enablePause() {
  _isPauseEnabled = true;
  child("right.btn_pause")->setGray(false);
}

void BattleMenu::onClickAuto() {
  // If idle turns have switched on automatic play, the player can switch it off even if it isn't unlocked yet.
  const bool isFree = _auto.enabled && !_auto.locked && (_auto.tips.empty() || _screen->isAuto());
  if (isFree) return _screen->setMainPlayerIsAuto(!_screen->isAuto());
  if (!_auto.tips.empty()) _screen->dispatch(ShowTipEvent(_auto.tips));
  _screen->getDelegate()->onAMInVisibleChanged(*_screen, _screen->isAuto());
}

void BattleMenu::onClickSpeed() {
  if (!_isSpeedEnabled || _speedLevels.size() < 2) return;
  auto place = std::find(_speedLevels.begin(), _speedLevels.end(), _speed);
  const bool isLast = place == _speedLevels.end() || place + 1 == _speedLevels.end();
  _screen->onSpeedLevelChanged(isLast ? _speedLevels.front() : *(place + 1));
}

void BattleMenu::onClickSkip() {
  if (_skip.enabled && (!_skip.locked || _skipWait <= 0)) return _screen->onSkip();
  if (!_skip.waitTips.empty()) _screen->dispatch(ShowTipEvent(Strings::get(_skip.waitTips)));
}

void BattleMenu::showSkipWait() {
  auto* button = child<Button>("right.btn_skip");
  if (_skipWait <= 0) button->setGray(false);
  button->setTitleText(_skipWait > 0 ? StringFormat("{}", _skipWait) : Strings::get("Battle_Skip"));
  fitSkipCaption();
}

// "Skip" is a long word in some languages.
void BattleMenu::fitSkipCaption() {
  constexpr float kRoom = 54;
  GameStyle::autoScaleWidgetByWidth(child<Button>("right.btn_skip")->getTitle(), kRoom, {.max = 1});
}

void BattleMenu::onClickPause() {
  if (_isPauseEnabled) _screen->onPause();
}
