#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;
class SettingSystem;

// Who the player is on the left, what he can set on the right.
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
