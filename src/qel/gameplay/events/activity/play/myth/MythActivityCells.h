#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ClubActivityTask;
class MythPlayerRankRecord;

// The row of a score to reach, on "asset/ui/MythTaskCell.csb".
class MythActivityTaskCell : public BaseWidget {
 public:
  struct Options {
    // Called at every change of a touch on the claim button.
    Callback<void(Node*, TouchEventType, const ClubActivityTask&)> getRewardFunc;
  };
  MythActivityTaskCell(Node* node, Options options);
  ~MythActivityTaskCell() override;
  void refreshView(const Ref<ClubActivityTask>& task, bool isInClub);

 private:
  using BaseWidget::refreshView;
  Ref<ClubActivityTask> _task;
};

// The row of a club member in the club's ranking, on "asset/ui/MythClubPlayerRankCell.csb". Without a record it is
// empty.
namespace MythPlayerActivityCell {
void refreshView(Node* cell, const MythPlayerRankRecord* record, bool isOwn);
}
