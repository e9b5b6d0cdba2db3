#pragma once

#include <string_view>

enum class RewardType { kItem = 1, kEquip, kHero, kSignet, kHeadFrame, kHeroSkin, kSkill, kResearchLog = 999 };

// A kind of thing that a player can get, and the table that describes such things.
struct RewardKind {
  std::string_view table;
  RewardType type;

  // Returns null if no table has the id.
  static const RewardKind* find(std::string_view id);
};
