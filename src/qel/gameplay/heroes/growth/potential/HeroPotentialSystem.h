#pragma once

#include "qel/gameplay/heroes/growth/GrowthSystem.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialList.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialTaskList.h"

// Potentials: see PotentialRules.h.
class HeroPotentialSystem : public GrowthSystem {
 public:
  // As they are now; also of a hero that the player lacks.
  HeroPotentialList getPotentialListOj(std::string_view heroId) const;
  std::optional<PotentialState> getPotentialBreakStatusByIndex(std::string_view heroId, int position) const;
  int getPotentialBreakLockIndex(std::string_view heroId) const;
  // It is open and its turn has come; its conditions are another matter.
  bool isInTurn(std::string_view heroId, int position) const;

  // Null once its conditions are met.
  const HeroPotentialTask* getPotentialConditionStatus(std::string_view potentialId) const;
  std::optional<Condition::TaskValue> getPotentialConditionStatusIndex(std::string_view potentialId,
                                                                       size_t position) const;

  bool getPotentialStartBreakRedPointByHero(std::string_view heroId) const;
  bool getPotentialStartBreakRedPointByHeroIndex(std::string_view heroId, int position) const;
  // Whether the player has ever tried to start a break on this device.
  bool getPotentialStartGuide() const;
  void markPotentialStartGuide();

  // {`heroId`, `potentialId`}. The callback runs after every answer.
  void requestPotentialStart(const Value& params, Callback<void(bool isSuccess)> answered = {});
  // `items`: fragment id to count.
  void requestPotentialFeed(const std::string& heroId, std::string_view potentialId, const Value& items,
                            Callback<void()> done);

  void syncDiff(std::string_view part, const Value& data) override;

 protected:
  void userInject() override;

 private:
  HeroPotentialTaskList _tasks;
};
