#pragma once

#include <ostream>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

class QelGame;
struct ModuleRecord;

// What a view is opened with in the test of every view, where it can't do without. Each feature has a file
// of its own in this folder, `<Feature>Views.cpp`; tools/screens and bench_views use them too:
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
  static std::vector<std::string_view> listAll();
};

// What looks like a slip to that test and is none, by words of its complaint:
//
//   const MeantSo kFannedCards("deckView", "main.cards.");
struct MeantSo {
  MeantSo(std::string_view view, std::string_view words);
  static bool covers(std::string_view view, std::string_view fault);
};

// Scenes are views too; they have tests of their own.
std::vector<std::string_view> listViews(const ModuleRecord& module);

// One game and one login for all views of a module.
struct ModuleCase {
  const ModuleRecord* module;
};
void PrintTo(const ModuleCase& tested, std::ostream* out);
std::vector<ModuleCase> modulesWithViews();
