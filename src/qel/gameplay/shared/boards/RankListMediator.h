#pragma once

#include "qel/gameplay/shared/boards/RankListWidget.h"
#include "qel/gameplay/shared/boards/TabbedPopup.h"

// The content of a popup that shows leaderboards, with a tab for each.
struct RankBoards {
  static constexpr const char* kView = "rankListView";
  static constexpr float kMaskOpacity = 178;

  std::string title;
  std::vector<RankBoard> boards;
  size_t firstBoard = 0;
  // Called by the popup's "?" button. Without it there is no such button.
  Callback<void()> onRules;
};

class RankListMediator : public TabbedPopup<RankBoards> {
 public:
  static constexpr const char* kLayout = "asset/ui/shared/ranks.csb";

 protected:
  void showContent() override;
  void showPage(size_t index) override { _list->show(_content.boards[index]); }

 private:
  // Called after a reset, such as the daily one, which may have changed the ranks.
  void readAnew() { _list->readAnew(); }

  RankListWidget* _list = nullptr;
};
