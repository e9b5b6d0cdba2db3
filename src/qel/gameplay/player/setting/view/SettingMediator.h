#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;
class SettingSystem;

// The settings popup. It shows the player at the left, and switches and buttons at the right.
class SettingMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showPlayer();
  void showSwitches();
  void showLifeBars();
  void showButtons();
  void addSwitch(const char* row, const char* text, bool isOn, Callback<void(bool isOn)> changed);
  void onClickLifeBars();
  void onClickCopyId();
  void onClickLogOut();

  Inject<DevelopSystem> _developSystem{this};
  Inject<SettingSystem> _settingSystem{this};
};
