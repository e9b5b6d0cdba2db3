#pragma once

#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/rules/heroes/HeroPrototype.h"

// Tells `HeritageSystem` which heroes have a heritage flag, for the screens of the contest of the clubs. It is told of
// the contest's resets, but has nothing to reset.
class MythSystem : public Actor {
 public:
  void userInject() override {
    _heritageSystem->registerFlagTest("MythView", [](std::string_view flag, std::string_view heroId, const Value&) {
      const HeroPrototype* hero = HeroPrototype::find(heroId);
      return hero && hero->hasHeritageFlag(flag);
    });
  }
  void doReset(std::string_view, const Value&, const Value&) override {}

 private:
  Inject<HeritageSystem> _heritageSystem{this};
};
