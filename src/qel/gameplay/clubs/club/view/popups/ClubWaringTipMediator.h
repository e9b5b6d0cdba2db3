#pragma once

#include "qel/base/view/AlertMediator.h"

// An alert with two buttons. Opens with {`richTextStr`, `yellowBtnData`, `blueBtnData`}. Each button has a `titleStr`
// and may have a `callBack`. Closing the alert in another way counts as the blue button.
class ClubWaringTipMediator : public AlertMediator {
 public:
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;

 private:
  Value _buttons;
};
