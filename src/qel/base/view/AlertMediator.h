#pragma once

#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/QelPopupViewMediator.h"

// Asks the player something, or tells it: {`title`, `content` (may be rich text), `sureBtn`, `cancelBtn`
// ({`btnText`}; no `cancelBtn`: one button), `notMaskClose`, `clickOkSound`}. Closes with {`response`}.
class AlertMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override;

 private:
  void onClickSure();
  void onClickCancel();
  void showContent(const std::string& content);
  void showButtons(const Value& sure, const Value& cancel);

  Value _data;
};
