#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/collection/CollectLockType.h"

class HeroList;

// Heroes who belong together, a record of "CollectTeam". The sum of their stars earns rewards, step by step.
class CollectTeam {
 public:
  // An id in `getHero` that stands for no hero, but keeps a place free.
  static constexpr std::string_view kPlaceholder = "$";

  CollectTeam(Value config, const HeroList& heroes);
  void setTakenSteps(int steps) { _takenSteps = steps; }

  std::string getId() const { return _config["Id"].asText(); }
  std::string getName() const;
  const std::vector<std::string>& getHero() const { return _heroIds; }
  int getStarNum() const;
  // A list of {`star`, `reward`}.
  const Value& getRewards() const { return _config["Rewards"]; }
  int getTakenSteps() const { return _takenSteps; }
  // `kCanUnlock` if a step is reached whose reward isn't taken, `kUnlock` if all rewards are taken.
  CollectLockType getTeamLock() const;

 private:
  Value _config;
  const HeroList& _heroes;
  std::vector<std::string> _heroIds;
  int _takenSteps = 0;
};

// Another name for a team, for code that deals with its rewards.
using CollectGroup = CollectTeam;
