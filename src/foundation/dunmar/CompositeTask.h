#pragma once

#include <optional>

#include "foundation/dunmar/Task.h"

namespace dunmar {

// A group of tasks. Each counts in the group's progress by its weight.
class CompositeTask : public Task {
 public:
  // How long one frame may go on starting sub-tasks; at least one is started.
  void setTimeLimitation(std::optional<double> milliseconds) { _timeLimitation = milliseconds; }
  void addTask(double weight, const Ref<Task>& task);
  double calcTotalWeight() const;

  // The first step runs at once, so a group of quick tasks is done when this returns.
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

// One after another.
class SequencialTask : public CompositeTask {
 public:
  SequencialTask() : CompositeTask(Order::kOneByOne) {}
};

// All at once.
class ParallelTask : public CompositeTask {
 public:
  ParallelTask() : CompositeTask(Order::kTogether) {}
};

// Goes on with the groups that wait for a later frame; the frame loop calls it once a frame.
void runFrame();

}  // namespace dunmar
