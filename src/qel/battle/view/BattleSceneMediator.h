#pragma once

#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/utils/loading/LoadingTask.h"

struct BattleSceneData;
class LoadingWidget;

// The scene of every battle: loads what the fight needs, then shows the mode's battle screen. Scenes that lead up to a
// battle of their own derive from it.
class BattleSceneMediator : public BaseSceneMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void onLastViewDismissed(const Value& data) override;

  // Returns the resources that the battle screen will show.
  virtual BattleResources collectResData(const BattleSceneData& battle) const;
  // Loads the resources behind a loading view, then calls `completed`, even if something is missing. A stand-in is
  // shown for it then.
  void launchLoading(const BattleSceneData& battle, const LoadingTask::CustomTaskCreator& customTask,
                     Callback<void()> completed);
  // How many frames the scene waits before it begins to load.
  int _delayCount = 0;
  std::string _loadingViewName = "loadingView";

 private:
  Ref<LoadingWidget> createLoadingWidget(const BattleSceneData& battle) const;
};
