#pragma once

#include "qel/gameplay/heroes/hero/view/tabs/HeroRiseTab.h"

class AttributeTipFly;
class HeroSystem;

// The star tab, with two sub-views: the next star, for the hero's fragments; and the hero's page of inner attributes, a
// ring of points that are lit one by one.
class StrengthenStarMediator : public HeroRiseTab {
 public:
  using HeroRiseTab::HeroRiseTab;
  void refreshView() override;

 protected:
  void onSetup() override;
  void onHeroChanged() override { _pointId.clear(); }

 private:
  void showStarView();
  void showSouls();
  std::string describeStep() const;
  void onClickStarUp();
  void onStarUp() { celebrate(StrengthenViewType::kStar); }
  void onClickSources();
  void onClickExchange();
  void onExchanged();

  void showBreakView();
  void showPoint(const Value& point, size_t index, size_t count);
  const Value& getChosenPoint() const;
  Raise planBreakStep() const;
  void onClickBreak();

  Inject<HeroSystem> _heroSystem{this};
  AttributeTipFly* _tipFly = nullptr;
  // The id of the point that the player has chosen; "" stands for the first one that isn't lit.
  std::string _pointId;
};
