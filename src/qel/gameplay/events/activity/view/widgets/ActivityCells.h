#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/ExchangeActivity.h"

class BagSystem;
struct GoalRow;

// Base of the rows in an event's list: "asset/ui/common/goal_row", as large as its cell. Tests find "row.btn_take" in
// it.
class ActivityCellWidget : public BaseWidget {
 public:
  struct Options {
    // The event to which the row belongs. It may be the child of another event.
    Ref<BaseActivity> activity;
  };
  ActivityCellWidget(Node* node, Options options) : BaseWidget(node), _activity(std::move(options.activity)) {}
  static Ref<Node> createWidgetNode(Size size);

 protected:
  void show(const GoalRow& goal);
  void send(int subCommand, Value params, Callback<void()> onDone = {});

  Ref<BaseActivity> _activity;
};

// The row of a task. Its button claims the reward, or leads to where the task is done.
class ActivityTaskCellWidget : public ActivityCellWidget {
 public:
  using ActivityCellWidget::ActivityCellWidget;
  void updateView(const ActivityTask& task);
};

// The row of an entry of an `ExchangeActivity`. Its button exchanges, and its bell switches the entry's red dot.
class ActivityExchangeCellWidget : public ActivityCellWidget {
 public:
  using ActivityCellWidget::ActivityCellWidget;
  void updateView(const ActivityExchange& entry);

 private:
  const ExchangeActivity& getExchange() const { return dynamic_cast<const ExchangeActivity&>(*_activity); }
  void onClickExchange(const ActivityExchange& entry);
  void onClickBell(const ActivityExchange& entry);
  void exchange(const std::string& exchangeId, int64_t times);

  Inject<BagSystem> _bagSystem{this};
};
