#pragma once

#include "qel/gameplay/events/activity/view/widgets/ActivityCells.h"

class ClubActivityTask;

// A club's task, with its contributors three to a line below. It sends the claim itself.
class ActivityClubTaskCellWidget : public ActivityCellWidget {
 public:
  using ActivityCellWidget::ActivityCellWidget;
  static Ref<Node> createWidgetNode();
  static float getHeight(int contributors);

  void updateView(const ClubActivityTask& task);

 private:
  void showContributors(const std::vector<std::string>& names, float top);
};
