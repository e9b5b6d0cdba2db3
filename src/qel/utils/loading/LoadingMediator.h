#pragma once

#include <vector>

#include "engine/stage/Scheduler.h"
#include "foundation/dunmar/Task.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/loading/LoadingWidget.h"

// One step of a long load: a task, or a function that builds it when its turn comes.
struct LoadingEntry {
  double weight = 1;
  Ref<dunmar::Task> task;
  Callback<Ref<dunmar::Task>()> build;
};

// What "loadingView" loads, and what follows. The view gets it in its data as `plan`.
struct LoadingPlan : Object {
  std::vector<LoadingEntry> entries;
  Ref<LoadingWidget> widget;
  // The least time that the loading takes; 0 if it may be as short as it can.
  int minLoadingDurationMs = 0;
  // True if the statistics are to tell how long the loading took.
  bool isCache = false;
  Callback<void()> onCompleted;
  // Called when a step fails. The rest isn't loaded then, so this function must lead the player on.
  Callback<void(const std::string& error)> onFailed;
};

// Carries out a `LoadingPlan` step by step, while the plan's widget shows the progress.
class LoadingMediator : public QelAreaViewMediator {
 public:
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;

 protected:
  void onDispose() override;

 private:
  void begin();
  void startNext();
  void onEntryCompleted();
  void finish();
  void fail(const std::string& error);
  int getElapsedMs() const;

  LayoutFrame _frame;
  Ref<LoadingPlan> _plan;
  Ref<dunmar::TaskListener> _listener;
  Ref<dunmar::Task> _running;
  DelayHandle _beginning;
  size_t _next = 0;
  double _done = 0;
  int64_t _startedAtMs = 0;
};
