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

// What "loadingView" loads, and what then. Goes in its data as `plan`.
struct LoadingPlan : Object {
  std::vector<LoadingEntry> entries;
  Ref<LoadingWidget> widget;
  // 0: as short as it can be.
  int minLoadingDurationMs = 0;
  // Sends how long it took.
  bool isCache = false;
  Callback<void()> onCompleted;
  // A step broke: the rest isn't loaded, and somebody must lead the player on.
  Callback<void(const std::string& error)> onFailed;
};

// Works off a plan step by step while its widget shows how far it is.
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
