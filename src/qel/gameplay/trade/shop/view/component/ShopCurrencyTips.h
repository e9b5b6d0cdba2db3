#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// A box that says what a shop's currency is and where the player can get it. The screen shows and hides the box.
class ShopCurrencyTips : public BaseWidget {
 public:
  struct Options {
    std::string shopId;
  };

  ShopCurrencyTips(Node* node, const Options& options);
};
