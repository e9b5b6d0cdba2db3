#pragma once

#include "qel/gameplay/social/rank/view/RankScreenMediator.h"

class SettingSystem;
class TopInfoWidget;

// The school ranking: adventure stars, and the strongest players of each of the four schools. Opens with {`rankType`:
// the first leaderboard to show}, or with adventure stars if it is missing. The caller has loaded its rows.
class SchoolRankMediator : public RankScreenMediator {
 public:
  void onRegister() override;
  void setupUIViewHierarchy(const Value& data) override;
  std::string getMusicId() const override;

 protected:
  void onDispose() override;
  int getMostRows() const override;
  void showHeader() override;
  void decorateRow(Node* row) override;
  void onFirstShown() override;

 private:
  // Returns the leaderboard's tab, counted from 1; the first one for a leaderboard without a tab.
  static int getTabOf(int rankType);
  void buildTabs();
  void showTabAsSelected(int tab);
  void onClickTab(int tab);
  void showRewardBox();
  void onClickRewardBox();
  void onClickBack();
  void onReset() { dismiss(); }

  Inject<SettingSystem> _settingSystem{this};
  TopInfoWidget* _topInfo = nullptr;
};
