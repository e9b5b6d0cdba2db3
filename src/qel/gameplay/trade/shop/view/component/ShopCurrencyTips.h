#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// What a shop's coin is, and where it is won. The screen shows and hides it.
class ShopCurrencyTips : public BaseWidget {
 public:
  struct Options {
    std::string shopId;
  };

  ShopCurrencyTips(Node* node, const Options& options);
};
