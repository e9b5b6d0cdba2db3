#pragma once

#include <string>

#include "qel/base/view/QelPopupViewMediator.h"

// Asks whether to use a thing: {`itemId`, `title`, `tips`}. Closes with {`response`}. A subclass may do more when the
// player confirms.
class AlertUseItemMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override;

 protected:
  virtual void onClickOK();
  const std::string& getItemId() const { return _itemId; }

 private:
  void onClickCancel();
  std::string _itemId;
};
