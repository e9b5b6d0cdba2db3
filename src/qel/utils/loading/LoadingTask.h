#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/dunmar/TaskBuilder.h"

// What a battle needs of art before it is shown.
struct BattleResources {
  std::set<int> threatenings;  // the danger levels of the waves to come
  std::string background;      // id of a "Background" record
  std::set<std::string> images;
  std::set<std::string> modelIds;
};

namespace LoadingTask {

struct Weighted {
  Ref<dunmar::Task> task;
  double weight = 1;
};
// One more piece of the work, made by the mode.
using CustomTaskCreator = Callback<Weighted()>;

// A fighter's figure and its portraits.
Weighted buildHeroPreloadTask(std::string_view modelId);
Ref<dunmar::Task> buildBattlePreloadTask(const BattleResources& resources, const CustomTaskCreator& customTask = {});

// Whether the loading screen shows the souls of both sides: always, or by the chance that the "ConfigValue"
// record names as [from, to] of 100.
std::vector<std::string> getRealBattleLoadingList(std::vector<std::string> loadingList, std::string_view probabilityId,
                                                  bool isSoulUnlock);

}  // namespace LoadingTask
