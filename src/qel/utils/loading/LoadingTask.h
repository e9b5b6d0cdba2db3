#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/dunmar/TaskBuilder.h"

// The art that a battle needs before it is shown.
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
// Makes a further task for what only one mode needs.
using CustomTaskCreator = Callback<Weighted()>;

// Returns the task that loads a fighter's figure and its portraits.
Weighted buildHeroPreloadTask(std::string_view modelId);
// Returns the task that loads all of a battle's art.
Ref<dunmar::Task> buildBattlePreloadTask(const BattleResources& resources, const CustomTaskCreator& customTask = {});

// Returns the "Loading" records from which the loading screen of a battle is chosen. This is `loadingList`, or, if
// souls are unlocked, only the record that shows the souls of both sides. `probabilityId` names a "ConfigValue" record
// with the chance of the latter: [1, 30] is 30 percent. Without it, unlocked souls are always shown.
std::vector<std::string> getRealBattleLoadingList(std::vector<std::string> loadingList, std::string_view probabilityId,
                                                  bool isSoulUnlock);

}  // namespace LoadingTask
