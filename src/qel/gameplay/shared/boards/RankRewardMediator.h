#pragma once

#include "qel/base/text/Strings.h"
#include "qel/gameplay/shared/boards/RankRewardWidget.h"
#include "qel/gameplay/shared/boards/TabbedPopup.h"

// The content of a popup that shows rewards by rank, with a tab for each page, such as the day's and the season's.
struct RankRewards {
  static constexpr const char* kView = "rankRewardView";
  static constexpr float kMaskOpacity = 178;

  std::string title;
  std::vector<RankRewardPage> pages;
  size_t firstPage = 0;
};

class RankRewardMediator : public TabbedPopup<RankRewards> {
 public:
  static constexpr const char* kLayout = "asset/ui/shared/ranks.csb";

 protected:
  void showContent() override {
    showFrame(_content.title.empty() ? Strings::get("RankReward_Title") : _content.title, _content.pages.size());
    _rewards = bindWidget<RankRewardWidget>("main.page");
    showTabs(_content.pages, _content.firstPage);
  }
  void showPage(size_t index) override { _rewards->show(_content.pages[index]); }

 private:
  RankRewardWidget* _rewards = nullptr;
};
