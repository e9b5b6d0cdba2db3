#pragma once

#include "qel/gameplay/social/rank/view/RankScreenMediator.h"

class SettingSystem;
class TopInfoWidget;

// The school ranking: adventure stars, and the strongest of the four schools, {`rankType`} first. It asks for no rows
// on entry.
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
  // From 1; the first for a board that has no tab.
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
