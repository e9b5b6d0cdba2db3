#pragma once

#include <optional>

#include "foundation/dunmar/Task.h"

namespace dunmar {

// A group of tasks. Each sub-task counts in the group's progress by its weight.
class CompositeTask : public Task {
 public:
  // Sets how many milliseconds of a frame the group may spend on starting sub-tasks. It always starts at least one.
  // std::nullopt means no limit.
  void setTimeLimitation(std::optional<double> milliseconds) { _timeLimitation = milliseconds; }
  void addTask(double weight, const Ref<Task>& task);
  double calcTotalWeight() const;

  // Makes the first step at once, so a group of quick tasks is finished when this returns.
  void start() override;
  void breakTask() override;
  void recoveryFromError() override;
  std::vector<Ref<Task>> traceError() override;

 protected:
  enum class Order { kOneByOne, kTogether };
  explicit CompositeTask(Order order) : _order(order) {}

 private:
  friend void runFrame();
  struct SubTask {
    Ref<Task> task;
    double weight;
    double progress;
    bool isOpen;
  };

  void step();
  void startSubTasks();
  void reportChangedProgress();
  SubTask* find(const Task* task);
  void setProgress(SubTask& subTask, double progress);
  void close(SubTask& subTask);
  void onSubProgress(Task* task, double progress);
  void onSubCompleted(Task* task);
  void onSubError(Task* task, const std::string& message, ErrorLevel level);

  const Order _order;
  std::vector<SubTask> _subTasks;
  std::optional<double> _timeLimitation;
  Ref<Task> _errSubTask;

  size_t _next = 0;
  int _openCount = 0;
  double _totalWeight = 0;
  double _completed = 0;
  std::optional<double> _reported;
  Ref<TaskListener> _subListener;
  bool _isWaitingForFrame = false;
};

// A group that runs its tasks one after another.
class SequencialTask : public CompositeTask {
 public:
  SequencialTask() : CompositeTask(Order::kOneByOne) {}
};

// A group that runs all its tasks at once.
class ParallelTask : public CompositeTask {
 public:
  ParallelTask() : CompositeTask(Order::kTogether) {}
};

// Continues the groups that wait for a later frame. The frame loop calls it once a frame.
void runFrame();

}  // namespace dunmar
