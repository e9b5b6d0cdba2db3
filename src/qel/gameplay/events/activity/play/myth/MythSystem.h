#pragma once

#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/rules/heroes/HeroPrototype.h"

// Gives `HeritageSystem` the test "MythView", which says whether a hero has a heritage flag. No screen asks for it yet.
// The System is told of the resets of the contest of the clubs, but has nothing to reset.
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
