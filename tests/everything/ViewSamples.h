#pragma once

#include <string_view>

#include "foundation/Value.h"

class QelGame;

// What a view is opened with in the test of every view, where it can't do without. Each feature has a file
// of its own in this folder:
//
//   const ViewSample kSource("SourceView", Value::map({{"id", "IR_Gold"}}));
//   const ViewSample kShopBuy("shopBuyView", [](QelGame& game) {
//     return Value::map({{"good", game.getInjector()->getInstance<ShopSystem>()->getGoods()[0]}});
//   });
struct ViewSample {
  using Make = Callback<Value(QelGame&)>;
  ViewSample(std::string_view view, Make makeData);
  ViewSample(std::string_view view, const Value& data) : ViewSample(view, [data](QelGame&) { return data; }) {}

  // Nothing for a view without a sample.
  static Value find(std::string_view view, QelGame& game);
};
