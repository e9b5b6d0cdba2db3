#pragma once

#include <string>

#include "qel/gameplay/trade/recruit/RecruitTypes.h"

// One entry of a draw's `rewards`, as the screens ask about it.
struct DrawnReward {
  explicit DrawnReward(const Value& entry);

  // The colour of the best of a list.
  static int getBestQuality(const Value& rewards);

  bool isHero() const { return kind == RecruitRewardType::kHero || kind == RecruitRewardType::kHeroConvert; }
  bool isNewHero() const { return kind == RecruitRewardType::kHero; }
  bool isTopHero() const { return isHero() && rarity >= DrawRules::kTopRarity; }

  Value data;
  std::string code;
  RecruitRewardType kind = RecruitRewardType::kItem;
  // Of a hero or a piece of equipment.
  int rarity = 0;
  // A `ColorType`. Only whole heroes and equipment go beyond green, so that a bright light never promises too much.
  int quality = 1;
};
