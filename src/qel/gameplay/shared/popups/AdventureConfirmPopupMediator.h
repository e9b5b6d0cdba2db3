#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Asks before something is paid. {`title`, `callback`; `des`, or `desId`: a text key whose `factor1` is `cost` and
// whose `factor2` is `pos`}
class AdventureConfirmPopupMediator : public QelPopupViewMediator {
 public:
  // Its data, under the title of all the adventure's questions.
  static Value ask(std::string_view desId, Callback<void()> onConfirmed);

  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  void showDescription(const Value& data);
  void onClickOk();
  void onClickClose() { close(); }

  Value _callback;
};
