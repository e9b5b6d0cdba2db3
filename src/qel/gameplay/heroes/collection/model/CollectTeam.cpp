/*
 * Compares the reward steps that a team's stars reach with the steps already taken.
 */
#include "qel/gameplay/heroes/collection/model/CollectTeam.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/heroes/hero/model/HeroList.h"
#include "qel/rules/collection/CollectRules.h"

CollectTeam::CollectTeam(Value config, const HeroList& heroes) : _config(std::move(config)), _heroes(heroes) {
  for (const Value& id : _config["Hero"].items()) _heroIds.push_back(id.asText());
}

std::string CollectTeam::getName() const { return Strings::get(_config["Name"].text()); }

int CollectTeam::getStarNum() const {
  int stars = 0;
  // Stars are summed anew on each call. An id for which the player has no hero adds nothing.
  for (const std::string& id : _heroIds)
    if (const Hero* hero = _heroes.getHeroById(id)) stars += hero->getStar();
  return stars;
}

CollectLockType CollectTeam::getTeamLock() const {
  // Must come first, or a finished team would look locked. With 3 rewards, 1 taken and 2 reached,
  // the result is `kCanUnlock`.
  if (_takenSteps >= static_cast<int>(getRewards().size())) return CollectLockType::kUnlock;
  const bool isStepDue = CollectRules::countReachedSteps(_config, getStarNum()) > _takenSteps;
  return isStepDue ? CollectLockType::kCanUnlock : CollectLockType::kLock;
}
