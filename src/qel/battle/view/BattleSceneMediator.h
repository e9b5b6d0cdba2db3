#pragma once

#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/utils/loading/LoadingTask.h"

struct BattleSceneData;
class LoadingWidget;

// The scene of every battle: loads what the fight needs, then shows the mode's battle screen. Scenes that lead
// up to a battle of their own build on it.
class BattleSceneMediator : public BaseSceneMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void onLastViewDismissed(const Value& data) override;

  // What the battle's screen will show.
  virtual BattleResources collectResData(const BattleSceneData& battle) const;
  // Loads that behind the loading view, then calls back. What can't be loaded gets a stand-in later.
  void launchLoading(const BattleSceneData& battle, const LoadingTask::CustomTaskCreator& customTask,
                     Callback<void()> completed);
  // The scene stands still for so many frames before it begins to load.
  int _delayCount = 0;
  std::string _loadingViewName = "loadingView";

 private:
  Ref<LoadingWidget> createLoadingWidget(const BattleSceneData& battle) const;
};
