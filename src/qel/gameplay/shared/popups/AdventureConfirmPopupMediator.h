#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Asks the player to agree to something, such as a price. Opens with {`title`, `callback`: called when the player
// agrees}, and with the question: either {`des`: the text}, or {`desId`: its key, `cost` and `pos`: the values of its
// placeholders `factor1` and `factor2`}.
class AdventureConfirmPopupMediator : public QelPopupViewMediator {
 public:
  // Returns the data for a question with the adventure's title.
  static Value ask(std::string_view desId, Callback<void()> onConfirmed);

  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  void showDescription(const Value& data);
  void onClickOk();
  void onClickClose() { close(); }

  Value _callback;
};
