#pragma once

#include <algorithm>

#include "qel/rules/heroes/HeroPrototype.h"

// True if one of the tags names the hero: it is one of their flags, or a target of effects that reaches them.
inline bool hasAnyHeroTag(std::string_view heroId, const Value& tags) {
  const HeroPrototype* hero = HeroPrototype::find(heroId);
  return hero && std::ranges::any_of(tags.items(), [hero](const Value& tag) {
           return hero->getFlagMap().contains(tag.text()) || hero->isReachedBy(tag.text());
         });
}
