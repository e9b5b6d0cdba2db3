#pragma once

#include "qel/gameplay/contests/arena/view/ArenaScreen.h"

class ArenaPrizes;
class DevelopSystem;
class LuaTableView;
class RankRewardWidget;
class Membership;
class TabBtnWidget;

// Rewards to claim for score and highest rank, and what each rank earns by day and season.
class ArenaAwardMediator : public ArenaScreen {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  enum Tab { kScore = 1, kRank, kDaily, kSeason };

  const ArenaReward& getRewards() const { return _arenaSystem->getArena().getArenaReward(); }
  ArenaRewardType getType() const { return _tab == kRank ? ArenaRewardType::kRank : ArenaRewardType::kScore; }
  Tab getTabType() const;
  void showTab(int tab);
  void showTopView();
  // Shows hints at the large rewards ahead. A tap on a hint scrolls to its reward.
  void showKeyPoints();
  void hideKeyPointsInSight();
  void bindRulePanel();
  void scrollTo(int index);
  void reload();
  void showBrackets();
  void fillCell(Node* cell, int index);
  void onRewarded(const Event& event);
  void onAllRewarded(const Event& event);

  Inject<ArenaPrizes> _prizes{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<Membership> _membership{this};
  TabBtnWidget* _tabs = nullptr;
  LuaTableView* _strip = nullptr;
  RankRewardWidget* _brackets = nullptr;
  int _tab = kScore;
  // The hints at large rewards, each with the index of its reward.
  std::vector<std::pair<Ref<Node>, int>> _keyPoints;
};
