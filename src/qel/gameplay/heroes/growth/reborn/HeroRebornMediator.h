#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/heroes/growth/reborn/RebornSystem.h"

class HeroLookups;
class HeroShowWidget;

// The screen for rebirths: a tab for each kind, the chosen hero, and what the rebirth would give back. Opened with
// {`heroId`}.
class HeroRebornMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  Rebirth plan() const;
  std::string describeLimit() const;
  void refresh();
  void onClickHero();
  void onClickRebirth();
  void onReborn(const Event& event);

  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<RebornSystem> _rebornSystem{this};
  std::string _heroId;
  HeroRebornUIType::Entry _kind = HeroRebornUIType::kHeroExp;
  HeroShowWidget* _heroShow = nullptr;
};
