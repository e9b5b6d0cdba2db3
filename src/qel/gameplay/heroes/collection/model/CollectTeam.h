#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/collection/CollectLockType.h"

class HeroList;

// Heroes who belong together: a record of "CollectTeam". The sum of their stars earns rewards, step by step.
class CollectTeam {
 public:
  // Keeps a place, and is nobody.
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
  // `kCanUnlock` while a step is reached and not taken, `kUnlock` when all are taken.
  CollectLockType getTeamLock() const;

 private:
  Value _config;
  const HeroList& _heroes;
  std::vector<std::string> _heroIds;
  int _takenSteps = 0;
};

// A team, where it is asked for its rewards.
using CollectGroup = CollectTeam;
