#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// One way to donate: a row of "ClubDonation".
struct ClubDonationKind {
  explicit ClubDonationKind(const Value& row);

  std::string id, picture;
  int memberLimit;
  // One donation costs `demand` of the item `type`, and brings the club `exp` and the giver `currencyNum` club coins.
  std::string type;
  int64_t demand, exp, currencyNum = 0;
};

// Something that donations raise: a row of "ClubTechnologyPoint", as far as the club has come.
struct ClubTechPoint {
  // `progress` is {level, exp}.
  ClubTechPoint(const Value& row, const Value& progress);

  bool isAtTop() const { return level >= maxLevel; }

  std::string id, techId, icon, name, effect;
  int level, maxLevel;
  int64_t exp, neededExp;
  // What its levels add to its effect.
  int64_t percent;
  std::vector<ClubDonationKind> donations;
};
