#pragma once

#include <string>

#include "qel/base/view/QelPopupViewMediator.h"

// "Use this?": {`itemId`, `title`, `tips`}. Closes with {`response`}; a subclass may do more when the player
// confirms.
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
