#pragma once

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/assets/widgets/BaseWidget.h"

class BeautyStrategyEntry;

// The list on a heroine's page: what is known of her, and her tasks. Tests find the row of a task as "task_1".
class BeautyStrategyDetailWidget : public BaseWidget {
 public:
  struct Options {
    // A node that holds "titlepanel", "descpanel" and "strategypanel".
    Node* templates = nullptr;
    // Tasks count from 1.
    Callback<void(int task)> onClickGetReward;
  };
  BeautyStrategyDetailWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  void show(const BeautyStrategyEntry& entry);
  void playStamp(int task);

 private:
  void addTitle(const char* textId);
  void addTask(const BeautyStrategyEntry& entry, size_t index);
  void showRewards(Node* place, const Value& rewardId, bool isTaken);

  Options _options;
};
