#pragma once

#include <string>
#include <vector>

#include "engine/stage/Scheduler.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/battle/view/BattleSceneData.h"

class BattleMainMediator;
class Button;

// The buttons over the field: automatic play, speed, skip and pause.
class BattleMenu : public BaseWidget {
 public:
  BattleMenu(Node* node, BattleMainMediator* screen, const BattleSceneData& data);

  void setAuto(bool isAuto);
  void setSpeedLevel(const std::string& level);
  void enablePause();
  bool isPauseEnabled() const { return _isPauseEnabled; }
  void setVisible(bool isVisible);

 private:
  void setupButton(const char* path, const BattleButtonState& state, void (BattleMenu::*onClick)());
  void onClickAuto();
  void onClickSpeed();
  void onClickSkip();
  void onClickPause();
  void showSkipWait();
  void fitSkipCaption();

  BattleMainMediator* _screen;
  BattleButtonState _auto, _skip;
  bool _isSpeedEnabled, _isPauseEnabled;
  std::vector<std::string> _speedLevels;
  std::string _speed;
  int _skipWait;
};
