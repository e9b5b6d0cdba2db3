/*
 * Runs the entries of a plan one after another and merges their progress into one value for the
 * widget. Entering puts the widget on screen and, after a short delay, begins the chain:
 * `startNext` starts a task, the shared listener reports back, and `onEntryCompleted` books the
 * weight and starts the next entry. The chain ends in `finish` or, on an error of level `kError`,
 * in `fail`. The frame from `adjustLayout` must be there before `enterWithData`, which centres the
 * widget in it.
 */
#include "qel/utils/loading/LoadingMediator.h"

#include <algorithm>
#include <cmath>

#include "engine/nodes/Node.h"
#include "foundation/Clock.h"
#include "foundation/dunmar/CustomTask.h"
#include "foundation/dunmar/TaskBuilder.h"
#include "qel/base/systems/StatisticSystem.h"
#include "qel/utils/loading/LoadingWidget.h"

namespace {

constexpr double kBeginDelayMs = 30;
constexpr double kBudgetMs = 30;
// The share of the progress bar that is left for waiting until the least duration is over.
constexpr double kFillWeight = 0.1;

// Returns a task that waits for `fillMs` milliseconds. It does so in steps, so that the progress bar goes on moving.
Ref<dunmar::Task> buildFillTask(int fillMs) {
  // 1000 ms give 10 steps of 100 ms. If the loading already took longer than the least duration,
  // `fillMs` is zero or negative, and the lower limits leave 2 steps of 30 ms.
  const double count = std::clamp(fillMs / 50.0, 2.0, 10.0);
  const double stepMs = std::max(std::floor(fillMs / count), 30.0);
  Ref<dunmar::Task> root = dunmar::TaskBuilder::buildParalelTask([&](dunmar::TaskBuilder& b) {
    b.SEQUENCE(kBudgetMs);
    for (int i = 0; i < static_cast<int>(count); ++i)
      b.ADD_TASK(1, make<dunmar::CustomTask>([stepMs](dunmar::CustomTask* task) {
                   delayCallByTime(stepMs, [task = Ref<dunmar::CustomTask>(task)] { task->finish(); });
                   return dunmar::TaskResult::pending();
                 }));
    b.END();
  });
  return root;
}

}  // namespace

void LoadingMediator::adjustLayout(const LayoutFrame& frame) {
  QelAreaViewMediator::adjustLayout(frame);
  _frame = frame;
}

void LoadingMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  _plan = Ref<LoadingPlan>(data["plan"].asObject<LoadingPlan>());
  if (!_plan) return;
  Node* shown = _plan->widget->getView();
  shown->setAnchorPoint({0.5f, 0.5f});
  shown->setPosition(getView()->convertToNodeSpace(_frame.getCenter()));
  getView()->addChild(Ref<Node>(shown));
  // `setupView` finds the bar and the text that `onProgress` writes to, so it has to run first.
  _plan->widget->setupView();
  _plan->widget->onProgress(nullptr, 0);
  _beginning = delayCallByTime(kBeginDelayMs, bind(&LoadingMediator::begin));
}

void LoadingMediator::onDispose() {
  cancelDelayCall(_beginning);
  // An abort can still reach the widget through the listener, so the widget is disposed of
  // afterwards.
  if (_running && _running->isRunning()) _running->abort();
  if (_plan) _plan->widget->dispose();
  QelAreaViewMediator::onDispose();
}

int LoadingMediator::getElapsedMs() const { return static_cast<int>(Clock::nowMs() - _startedAtMs); }

void LoadingMediator::begin() {
  _startedAtMs = Clock::nowMs();
  if (_plan->minLoadingDurationMs > 0) {
    // Makes room for the filler: weights of 0.5 and 0.5 become 0.45 each, and the filler's 0.1
    // brings the sum back to 1. The filler is built only when its turn comes, since the time left
    // isn't known before.
    for (LoadingEntry& entry : _plan->entries) entry.weight *= 1 - kFillWeight;
    _plan->entries.push_back({kFillWeight, nullptr, whileAlive([this] {
                                return buildFillTask(_plan->minLoadingDurationMs - getElapsedMs());
                              })});
  }
  _listener = make<dunmar::TaskListener>();
  _listener->onProgress = whileAlive([this](dunmar::Task* task, double progress) {
    // The widget takes 1 as full, so a plan's weights should add up to 1. With 0.45 done and an
    // entry of weight 0.45 halfway through, it gets 0.675.
    _plan->widget->onProgress(task, _done + progress * _plan->entries[_next].weight);
  });
  _listener->onError = whileAlive([this](dunmar::Task* task, const std::string& error, dunmar::ErrorLevel level) {
    _plan->widget->onError(task, error, level);
    if (level == dunmar::kError) fail(error);
  });
  _listener->onAbort = whileAlive([this](dunmar::Task* task) { _plan->widget->onAbort(task); });
  _listener->onCompleted = whileAlive([this](dunmar::Task*) { onEntryCompleted(); });
  startNext();
}

void LoadingMediator::startNext() {
  if (_next == _plan->entries.size()) return finish();
  LoadingEntry& entry = _plan->entries[_next];
  _running = entry.task ? entry.task : entry.build();
  // An entry that yields no task counts as completed, and its weight is still added.
  if (!_running) return onEntryCompleted();
  _running->setTaskListener(_listener);
  _running->start();
}

void LoadingMediator::onEntryCompleted() {
  _done += _plan->entries[_next++].weight;
  startNext();
}

void LoadingMediator::finish() {
  _running = nullptr;
  _plan->widget->onCompleted(nullptr);
  if (_plan->isCache)
    StatisticSystem::cacheTimePoint("game_load_enter_game_loading", getElapsedMs() / 1000.0, Value::map({{"type", 1}}));
  delayCallByTime(0, whileAlive([this] { _plan->onCompleted(); }));
}

void LoadingMediator::fail(const std::string& error) {
  delayCallByTime(0, whileAlive([this, error] { _plan->onFailed(error); }));
}
