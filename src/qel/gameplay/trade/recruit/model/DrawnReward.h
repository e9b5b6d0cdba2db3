#pragma once

#include <string>

#include "qel/gameplay/trade/recruit/RecruitTypes.h"

// An entry of a draw's `rewards`, with what the screens need to know about it.
struct DrawnReward {
  explicit DrawnReward(const Value& entry);

  // Returns the best quality in a list of rewards.
  static int getBestQuality(const Value& rewards);

  bool isHero() const { return kind == RecruitRewardType::kHero || kind == RecruitRewardType::kHeroConvert; }
  bool isNewHero() const { return kind == RecruitRewardType::kHero; }
  bool isTopHero() const { return isHero() && rarity >= DrawRules::kTopRarity; }

  Value data;
  std::string code;
  RecruitRewardType kind = RecruitRewardType::kItem;
  // The rarity of a hero or a piece of equipment, 0 for anything else.
  int rarity = 0;
  // A `ColorType`, for the light that shows the reward. Fragments are green and other items white, whatever they are
  // worth, so that a bright light never promises too much.
  int quality = 1;
};
