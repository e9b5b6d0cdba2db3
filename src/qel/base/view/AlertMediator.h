#pragma once

#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/QelPopupViewMediator.h"

// A popup that asks the player something, or tells them something. It takes {`title`, `content` (may be rich text),
// `sureBtn` and `cancelBtn` ({`btnText`}; without `cancelBtn` there is one button), `notMaskClose` (a tap beside it
// doesn't close it), `clickOkSound`, `closeTime` (seconds until it closes by itself), `mustAnswer` (it stays open when
// the screen below it changes)}, and closes with {`response`}, see AlertResponse.h.
class AlertMediator : public QelPopupViewMediator {
 public:
  // The user value that marks the view of an alert that must be answered.
  static constexpr const char* kMustAnswer = "mustAnswer";

  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override;
  void close(const Value& data = {}) override;

 protected:
  // Returns the data that the popup closes with.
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

// An alert with a box to tick, "Don't ask again". Its close data also hold `openState`, true if the box is ticked.
class CloseNextAlertMediator : public AlertMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  Value makeAnswer(const char* response) const override;
};
