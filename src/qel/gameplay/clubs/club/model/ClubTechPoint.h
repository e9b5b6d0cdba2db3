#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// One way to donate, from the table "ClubDonation".
struct ClubDonationKind {
  explicit ClubDonationKind(const Value& row);

  std::string id, picture;
  int memberLimit;
  // One donation costs `demand` of the item `type`. The club gets `exp`, and the player gets `currencyNum` club coins.
  std::string type;
  int64_t demand, exp, currencyNum = 0;
};

// Something that donations raise, from the table "ClubTechnologyPoint", with the club's progress.
struct ClubTechPoint {
  // `progress` is {level, exp}.
  ClubTechPoint(const Value& row, const Value& progress);

  bool isAtTop() const { return level >= maxLevel; }

  std::string id, techId, icon, name, effect;
  int level, maxLevel;
  int64_t exp, neededExp;
  // How much the levels add to the point's effect, in percent.
  int64_t percent;
  std::vector<ClubDonationKind> donations;
};
