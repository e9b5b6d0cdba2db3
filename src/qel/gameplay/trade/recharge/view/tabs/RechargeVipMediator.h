#pragma once

#include "qel/gameplay/trade/recharge/view/RechargeTab.h"

class BagSystem;
class HeroArtifactUpShowWidget;
class HeroLookups;
class RechargeVipExpBar;

// A page for each VIP level: its showcase hero, its privileges, a free gift and one for diamonds.
class RechargeVipMediator : public RechargeTab {
 public:
  void setupView(RechargeMainMediator* host, const Value& data) override;
  void refreshView() override;

 private:
  // The highest level up to that one whose free gift is unclaimed; else that one.
  void refreshToPointLv(int level);
  void showPage(int page);
  void showHero();
  void showDescription();
  void buildLine(Node* line, const Value& pieces, float widest);
  void showGift(Node* panel, const Value& rewards, bool isDone);
  // For diamonds. Whoever has its hero gets fragments of him.
  Value listPaidGift() const;
  void onClickShowWrtifactEffectWidget();
  void onClickClaim();
  void onClickBuy();
  void showRewards(const Value& rewards);
  const Value& getRow() const;

  Inject<BagSystem> _bagSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  RechargeVipExpBar* _vipBar = nullptr;
  HeroArtifactUpShowWidget* _artifactCard = nullptr;
  int _page = 1;
  std::string _shownHero;
};
