#pragma once

#include <vector>

#include "qel/gameplay/social/rank/view/RankScreenMediator.h"

class TabBtnWidget;

// The leaderboard screen. Opens with the leaderboard {`rankType`}. On some, the first player can be worshipped once a
// day.
class RankMainMediator : public RankScreenMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;
  void resumeWithData(const Value& data) override;

 protected:
  void onDispose() override;
  void showHeader() override;
  void decorateRow(Node* row) override;
  void onFirstShown() override;

 private:
  void buildTabs();
  void markSelectedTab();
  std::string getTabName(int rankType) const;
  void onClickWorship();

  std::vector<int> _rankTypes;
  TabBtnWidget* _tabs = nullptr;
};
