#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// A drone hovers with the day's luck bag. A tap on the picture leads home, where the bag is.
class LuckBagTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickPicture();
};
