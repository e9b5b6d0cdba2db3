#pragma once

#include "qel/gameplay/events/activity/view/widgets/ActivityCells.h"

class ClubActivityTask;

// A task of the club bonus, with the names of its contributors below, three in a line. It sends the request for the
// reward itself.
class ActivityClubTaskCellWidget : public ActivityCellWidget {
 public:
  using ActivityCellWidget::ActivityCellWidget;
  static Ref<Node> createWidgetNode();
  static float getHeight(int contributors);

  void updateView(const ClubActivityTask& task);

 private:
  void showContributors(const std::vector<std::string>& names, float top);
};
