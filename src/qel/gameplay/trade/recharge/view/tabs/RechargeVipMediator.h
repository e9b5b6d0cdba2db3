#pragma once

#include "qel/gameplay/trade/recharge/view/RechargeTab.h"

class BagSystem;
class HeroArtifactUpShowWidget;
class HeroLookups;
class RechargeVipExpBar;

// The tab of VIP levels. Each has a page with a hero, its privileges, a free gift and a gift for diamonds.
class RechargeVipMediator : public RechargeTab {
 public:
  void setupView(RechargeMainMediator* host, const Value& data) override;
  void refreshView() override;

 private:
  // Shows the page of the highest level, up to `level`, whose free gift the player hasn't taken. If all were taken,
  // shows the page of `level`.
  void refreshToPointLv(int level);
  void showPage(int page);
  void showHero();
  void showDescription();
  void buildLine(Node* line, const Value& pieces, float widest);
  void showGift(Node* panel, const Value& rewards, bool isDone);
  // Returns the content of the gift for diamonds. Until it is bought, fragments stand for a hero whom the player has
  // already.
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
