#pragma once

#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/rules/heroes/HeroPrototype.h"

// Tells the heritage which heroes carry its flags in the contest of the clubs. The contest has no battles of its own,
// and a reset changes nothing in it.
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
