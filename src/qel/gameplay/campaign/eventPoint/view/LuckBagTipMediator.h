#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The reminder of a luck bag: a drone that carries it. A tap on the picture leads to the home screen, from which the
// player can open the bag with their items.
class LuckBagTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickPicture();
};
