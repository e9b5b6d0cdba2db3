#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The popup that shows purchases of gold, one after the other. Opens with {`result`: a list of {`daimond`, `gold`,
// `critical`}}.
class BuyGoldSuccMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  void showNext();
  void celebrate(const Value& purchase);

  Value _purchases;
  size_t _next = 0;
};
