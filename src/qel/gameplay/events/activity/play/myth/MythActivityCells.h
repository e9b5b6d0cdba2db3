#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ClubActivityTask;
class MythPlayerRankRecord;

// A score to reach, on "asset/ui/MythTaskCell.csb".
class MythActivityTaskCell : public BaseWidget {
 public:
  struct Options {
    // At every change of a touch on the claim button.
    Callback<void(Node*, TouchEventType, const ClubActivityTask&)> getRewardFunc;
  };
  MythActivityTaskCell(Node* node, Options options);
  ~MythActivityTaskCell() override;
  void refreshView(const Ref<ClubActivityTask>& task, bool isInClub);

 private:
  using BaseWidget::refreshView;
  Ref<ClubActivityTask> _task;
};

// A member's place in his club, on "asset/ui/MythClubPlayerRankCell.csb". Without a record the row stays empty.
namespace MythPlayerActivityCell {
void refreshView(Node* cell, const MythPlayerRankRecord* record, bool isOwn);
}
