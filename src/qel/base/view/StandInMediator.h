#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Shown in place of a screen that isn't built yet: its name, the data it was opened with, and a button
// to leave. Works as a full screen and as a popup.
class StandInMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;

 private:
  bool isFullScreen() const;
  void onClickClose();
};
