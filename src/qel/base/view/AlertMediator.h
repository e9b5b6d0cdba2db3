#pragma once

#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/QelPopupViewMediator.h"

// Asks the player something, or tells it: {`title`, `content` (may be rich text), `sureBtn`, `cancelBtn`
// ({`btnText`}; no `cancelBtn`: one button), `notMaskClose`, `clickOkSound`, `closeTime` (seconds until it
// closes by itself), `mustAnswer` (it outlasts the screens that open below it)}. Closes with {`response`}.
class AlertMediator : public QelPopupViewMediator {
 public:
  // On the view of one that must be answered.
  static constexpr const char* kMustAnswer = "mustAnswer";

  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override;
  void close(const Value& data = {}) override;

 protected:
  // What the popup closes with.
  virtual Value makeAnswer(const char* response) const;
  const Value& getData() const { return _data; }

 private:
  void answer(const char* response) { close(makeAnswer(response)); }
  void onClickSure();
  void onClickCancel() { answer(AlertResponse::kCancel); }
  void onClickClose() { answer(AlertResponse::kClose); }
  void showContent(const std::string& content);
  void showButtons(const Value& sure, const Value& cancel);

  Value _data;
};

// With a box to tick, "don't ask again": `openState` in the close data.
class CloseNextAlertMediator : public AlertMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  Value makeAnswer(const char* response) const override;
};
