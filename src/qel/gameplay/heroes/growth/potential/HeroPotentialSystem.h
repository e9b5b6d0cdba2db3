#pragma once

#include "qel/gameplay/heroes/growth/GrowthSystem.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialList.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialTaskList.h"

// The potentials of the player's heroes; see PotentialRules.h.
class HeroPotentialSystem : public GrowthSystem {
 public:
  // Returns the hero's potentials as they are now. The player needn't own the hero.
  HeroPotentialList getPotentialListOj(std::string_view heroId) const;
  std::optional<PotentialState> getPotentialBreakStatusByIndex(std::string_view heroId, int position) const;
  // Returns the first position that the hero's stars haven't opened: the one after the last if all are open, and 1 if
  // the player doesn't own the hero.
  int getPotentialBreakLockIndex(std::string_view heroId) const;
  // True if the potential is open and the one before it has been started. The conditions aren't checked.
  bool isInTurn(std::string_view heroId, int position) const;

  // Returns how far the conditions of a potential's break are met. Null once all of them are, and also for a potential
  // that the hero's stars haven't opened yet.
  const HeroPotentialTask* getPotentialConditionStatus(std::string_view potentialId) const;
  std::optional<Condition::TaskValue> getPotentialConditionStatusIndex(std::string_view potentialId,
                                                                       size_t position) const;

  bool getPotentialStartBreakRedPointByHero(std::string_view heroId) const;
  bool getPotentialStartBreakRedPointByHeroIndex(std::string_view heroId, int position) const;
  // True if the player has ever tried to start a break on this device.
  bool getPotentialStartGuide() const;
  void markPotentialStartGuide();

  // `params` is {`heroId`, `potentialId`}. `answered` is called after every answer, successful or not.
  void requestPotentialStart(const Value& params, Callback<void(bool isSuccess)> answered = {});
  // `items` maps fragment ids to counts.
  void requestPotentialFeed(const std::string& heroId, std::string_view potentialId, const Value& items,
                            Callback<void()> done);

  void syncDiff(std::string_view part, const Value& data) override;

 protected:
  void userInject() override;

 private:
  HeroPotentialTaskList _tasks;
};
