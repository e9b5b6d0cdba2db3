#pragma once

#include "qel/rules/heroes/HeroPrototype.h"
#include "vosk/Actor.h"

// The myth has no battles of its own, and nothing that starts over with the day.
class MythSystem : public Actor {
 public:
  void doReset(std::string_view, const Value&, const Value&) override {}

  static bool hasHeritageFlag(std::string_view heroId, std::string_view flag) {
    const HeroPrototype* hero = HeroPrototype::find(heroId);
    return hero && hero->hasHeritageFlag(flag);
  }
};
