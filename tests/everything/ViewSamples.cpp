#include "tests/everything/ViewSamples.h"

#include <map>

#include "qel/base/game/QelGame.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "vosk/Injector.h"
#include "vosk/ModuleRecord.h"

namespace {

std::map<std::string_view, ViewSample::Make>& allSamples() {
  static std::map<std::string_view, ViewSample::Make> instance;
  return instance;
}

std::multimap<std::string_view, std::string_view>& allMeantFaults() {
  static std::multimap<std::string_view, std::string_view> instance;
  return instance;
}

}  // namespace

ViewSample::ViewSample(std::string_view view, Make makeData) {
  if (!allSamples().emplace(view, makeData).second) throw std::logic_error("two samples for " + std::string(view));
}

std::vector<std::string_view> ViewSample::listAll() {
  std::vector<std::string_view> views;
  for (const auto& [view, makeData] : allSamples()) views.push_back(view);
  return views;
}

Value ViewSample::find(std::string_view view, QelGame& game) {
  // `PlayingTest` fails if a fight begins and nobody has asked the `BattleGate`. A sample opens the fight's view
  // directly, so the `BattleGate` is asked here.
  game.getInjector()->getInstance<BattleGate>();
  auto found = allSamples().find(view);
  return found == allSamples().end() ? Value() : found->second(game);
}

MeantSo::MeantSo(std::string_view view, std::string_view words) { allMeantFaults().emplace(view, words); }

bool MeantSo::covers(std::string_view view, std::string_view fault) {
  for (auto [at, end] = allMeantFaults().equal_range(view); at != end; ++at)
    if (fault.find(at->second) != fault.npos) return true;
  return false;
}

std::vector<std::string_view> listViews(const ModuleRecord& module) {
  std::vector<std::string_view> views;
  for (const ModuleRecord::View& view : module.views)
    if (!view.name.ends_with("Scene")) views.push_back(view.name);
  return views;
}

void PrintTo(const ModuleCase& tested, std::ostream* out) { *out << tested.module->name; }

std::vector<ModuleCase> modulesWithViews() {
  std::vector<ModuleCase> cases;
  for (auto module = kAllModules; *module; ++module)
    if (!listViews(**module).empty()) cases.push_back({*module});
  return cases;
}
