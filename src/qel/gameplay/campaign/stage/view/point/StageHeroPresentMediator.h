#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"

class HeroLookups;
class HeroPresents;

// The popup of the hero who joins next, with the point that the player has to pass first. Its button leads to the next
// point on the way there, or takes the hero.
class StageHeroPresentMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;

 private:
  void showHero(const Value& hero);
  void showGoal(const BaseStagePoint& point);
  void goTo(const BaseStagePoint& point);
  void take(const std::string& presentId);

  Inject<StageSystem> _stageSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<HeroPresents> _heroPresents{this};
};
