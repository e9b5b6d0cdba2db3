#pragma once

#include <ostream>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

class QelGame;
struct ModuleRecord;

// The data that a view is opened with in the test of every view, if it needs any. Each feature has a file of its own in
// this folder, `<Feature>Views.cpp`. tools/screens and bench_views use the samples too:
//
//   const ViewSample kSource("SourceView", Value::map({{"id", "IR_Gold"}}));
//   const ViewSample kShopBuy("shopBuyView", [](QelGame& game) {
//     return Value::map({{"good", game.getInjector()->getInstance<ShopSystem>()->getGoods()[0]}});
//   });
struct ViewSample {
  using Make = Callback<Value(QelGame&)>;
  ViewSample(std::string_view view, Make makeData);
  ViewSample(std::string_view view, const Value& data) : ViewSample(view, [data](QelGame&) { return data; }) {}

  // Returns the view's data, or `Value()` if it has no sample.
  static Value find(std::string_view view, QelGame& game);
  static std::vector<std::string_view> listAll();
};

// Something that the test of every view takes for a fault, but that is meant so. `words` are a part of the test's
// complaint:
//
//   const MeantSo kFannedCards("deckView", "main.cards.");
struct MeantSo {
  MeantSo(std::string_view view, std::string_view words);
  static bool covers(std::string_view view, std::string_view fault);
};

// Returns the module's views without its scenes, which have tests of their own.
std::vector<std::string_view> listViews(const ModuleRecord& module);

// A module as the parameter of a test. All its views share one game and one login.
struct ModuleCase {
  const ModuleRecord* module;
};
void PrintTo(const ModuleCase& tested, std::ostream* out);
std::vector<ModuleCase> modulesWithViews();
