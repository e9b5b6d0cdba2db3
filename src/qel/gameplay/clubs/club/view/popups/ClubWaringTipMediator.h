#pragma once

#include "qel/base/view/AlertMediator.h"

// The alert with {`richTextStr`, `yellowBtnData`, `blueBtnData`}; each button has a `titleStr` and may have a
// `callBack`.
class ClubWaringTipMediator : public AlertMediator {
 public:
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;

 private:
  Value _buttons;
};
