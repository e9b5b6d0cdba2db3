#pragma once

#include <algorithm>
#include <array>

// The leaderboards, by the numbers that requests carry.
namespace RankType {

enum Id : int {
  kArena = 0,
  kCombat = 1,
  kBlockStar = 2,
  kTower = 4,
  kGold = 5,
  kExp = 6,
  kFood = 7,
  kClub = 9,
  kClubHall = 10,
  kZyvFight = 11,
  kMiniGame = 17,
  kMythScore = 18,
  kMythDp = 19,
  kMythTotalScore = 21,
  kHeroCombat = 22,
  kMythHonour = 25,
  kStagePoint = 33,
  kClubSub = 34,
  kAdventureStars = 35,
  kHeritage = 36,
  kBattleGuess = 37,
  kHonour = 38,
  kHero = 43,
  DIAMOND_CONSUME = 46,
  HERO_STAR = 47,
  NORMAL_STAGE = 48,
  FLOWER_CLOSE = 49,
  kBeautyPageantFans = 50,
  kBeautyPageantClubBuff = 51,
  kActivityStage = 52,
  kActivityHeroStar = 53,
  kSchoolNanHai = 54,
  kSchoolBeiQing = 55,
  kSchoolDongFang = 56,
  kSchoolXiJing = 57,
  kAdSchoolNanHai = 58,
  kAdSchoolBeiQing = 59,
  kAdSchoolXiJing = 60,
  kAdSchoolDongFang = 61,
  kFriendShareAct = 63,
  kAutoChessCombat = 64,
  kAutoChessPass = 65,
  kDeepSea = 66,
  kBeautyPageantFansPerson = 108,
  kBeautyPageantFansServer = 109,
  kClubDuel = 110,
  kBeautyPageantThrone = 112,
  kClubWar = 113,
  kPeakBattleRankAllServer = 114,
  kPeakBattleRank = 115,
  kLimitRecruit = 209,
};

inline constexpr std::array kAll{kArena,
                                 kCombat,
                                 kBlockStar,
                                 kTower,
                                 kGold,
                                 kExp,
                                 kFood,
                                 kClub,
                                 kClubHall,
                                 kZyvFight,
                                 kMiniGame,
                                 kMythScore,
                                 kMythDp,
                                 kMythTotalScore,
                                 kHeroCombat,
                                 kMythHonour,
                                 kStagePoint,
                                 kClubSub,
                                 kAdventureStars,
                                 kHeritage,
                                 kBattleGuess,
                                 kHonour,
                                 kHero,
                                 DIAMOND_CONSUME,
                                 HERO_STAR,
                                 NORMAL_STAGE,
                                 FLOWER_CLOSE,
                                 kBeautyPageantFans,
                                 kBeautyPageantClubBuff,
                                 kActivityStage,
                                 kLimitRecruit,
                                 kActivityHeroStar,
                                 kSchoolNanHai,
                                 kSchoolBeiQing,
                                 kSchoolDongFang,
                                 kSchoolXiJing,
                                 kAdSchoolNanHai,
                                 kAdSchoolBeiQing,
                                 kAdSchoolXiJing,
                                 kAdSchoolDongFang,
                                 kFriendShareAct,
                                 kAutoChessCombat,
                                 kAutoChessPass,
                                 kDeepSea,
                                 kBeautyPageantFansPerson,
                                 kBeautyPageantFansServer,
                                 kClubDuel,
                                 kBeautyPageantThrone,
                                 kClubWar,
                                 kPeakBattleRankAllServer,
                                 kPeakBattleRank};
// The boards whose first player can be worshipped once a day.
inline constexpr std::array kWorshipped{kCombat,         kBlockStar,       kMythDp,         kAdventureStars,
                                        kAdSchoolNanHai, kAdSchoolBeiQing, kAdSchoolXiJing, kAdSchoolDongFang};

constexpr bool isKnown(int type) { return std::ranges::find(kAll, type) != kAll.end(); }
constexpr bool isWorshipped(int type) { return std::ranges::find(kWorshipped, type) != kWorshipped.end(); }

}  // namespace RankType

// The leaderboards on the tabs of the leaderboard screen, in the order of the tabs.
inline constexpr std::array kTabRankType{RankType::kCombat, RankType::kBlockStar, RankType::kHeroCombat,
                                         RankType::kArena,  RankType::kClub,      RankType::kAdventureStars,
                                         RankType::kHonour, RankType::kZyvFight,  RankType::kMythDp};
// The leaderboards on the tabs of the school ranking, in the order of the tabs.
inline constexpr std::array kTabSchoolRankType{RankType::kAdventureStars, RankType::kSchoolNanHai,
                                               RankType::kSchoolBeiQing, RankType::kSchoolDongFang,
                                               RankType::kSchoolXiJing};

namespace kTabRankIndex {
enum : int { kCombat = 1, kBlockStar, kHeroCombat, kArena, kClub, kAdventureStars, kHonour, kZyvFight, kMythDp };
}

// The state of a goal of the school ranking for one player. As soon as any player has reached the goal, everybody can
// take its reward.
enum class kRankRewardReceiveStatus { none, canReceive, received };
