#pragma once

#include <string_view>

// The ids of the table "Reset": counters that start over each day, week or month.
namespace ResetId {

inline constexpr std::string_view kActivity = "Activity_Reset";
inline constexpr std::string_view kArenaBuyChallengeTimes = "Arena_BuyChallengeTimes";
inline constexpr std::string_view kArenaChallengeTimes = "Arena_ChallengeTimes";
inline constexpr std::string_view kArenaChangeEnemyTimes = "Arena_ChangeEnemyTimes";
inline constexpr std::string_view kArenaScoreReward = "Arena_ScoreReward";
inline constexpr std::string_view kArenaWorshipCount = "ArenaWorship_Count";
inline constexpr std::string_view kArtifactKidPower = "Kid_EnergyRecoverMax";
inline constexpr std::string_view kBirthdayReset = "Hero_BirthdayGift";
inline constexpr std::string_view kClubArenaChallengeTimes = "ClubArena_ChallengeTimes";
inline constexpr std::string_view kclubBossDailyReset = "ClubBoss_Daily_Reset_New";
inline constexpr std::string_view kclubBossWeekReset = "ClubBoss_Week_Reset_New";
inline constexpr std::string_view kClubDonationReset = "Club_Donation_Times";
inline constexpr std::string_view kClubTrain = "ClubTrainTimes";
inline constexpr std::string_view kDailyTaskActivity = "DailyTask_Activity";
inline constexpr std::string_view kDateBattle = "DateBattle";
inline constexpr std::string_view kEightDayLogin = "EightDaysCheckIn_Reset";
inline constexpr std::string_view kEliteStageCostTimes = "EliteStage_CostTimes";
inline constexpr std::string_view kEliteStageFreeTimes = "EliteStage_FreeTimes";
inline constexpr std::string_view kEquipStage = "StageEquip_FreeTimes";
inline constexpr std::string_view kExpStageReset = "StageSp_Exp";
inline constexpr std::string_view kFoodStageReset = "StageSp_Food";
inline constexpr std::string_view kFriendGetTimes = "Friend_Gift_MaxGetTimes";
inline constexpr std::string_view kFriendGiveTimes = "Friend_Gift_MaxGiveTimes";
inline constexpr std::string_view kGoldBuyTimes = "BuyGold_BuyTime";
inline constexpr std::string_view kGoldStageReset = "StageSp_Gold";
inline constexpr std::string_view kLadder = "RTPK_MatchRewardReset";
inline constexpr std::string_view kMember = "MemberDailyReset";
inline constexpr std::string_view kMonthCard = "MonthCardReset";
inline constexpr std::string_view kMonthSignIn = "CheckIn_Reset";
inline constexpr std::string_view kMyth = "Myth_System";
inline constexpr std::string_view kPowerBuyTimes = "Power_BuyTime";
inline constexpr std::string_view kRecruitDiamondDailyFree = "DrawCard_DiamondFree0";
inline constexpr std::string_view kRecruitDiamondFree = "DrawCard_DiamondFree";
inline constexpr std::string_view kRecruitDiamondOff = "DrawCard_DiamondOff";
inline constexpr std::string_view kRecruitDiamondTimes = "DrawCard_DiamondTimesReward";
inline constexpr std::string_view kRecruitEquipDailyFree = "DrawEquip_DiamondFree0";
inline constexpr std::string_view kRecruitEquipFree = "DrawCard_EquipFree";
inline constexpr std::string_view kRecruitEquipOff = "DrawCard_EquipOff";
inline constexpr std::string_view kRecruitGoldFree = "DrawCard_GoldFree";
inline constexpr std::string_view kRedpackRainReset = "RedpackRain_Reset";
inline constexpr std::string_view kShopBuyRefreshTimes = "Shop_BuyRefreshTime";
inline constexpr std::string_view kShopReset = "Shop_Reset";
inline constexpr std::string_view kSignetDrawFree = "DrawCard_Signet_1_Count";
inline constexpr std::string_view kSignetDrawSale = "DrawCard_Signet_2_Count";
inline constexpr std::string_view kSignetTipsReset = "Signet_ConsumePrompt";
inline constexpr std::string_view kSpStageChallengeTime = "StageSp_TotalTimes";
inline constexpr std::string_view kStageAdventureSchoolReset = "StageAdventureSchool_Reset";
inline constexpr std::string_view kTopBattleReset = "TopBattle_Reset";
inline constexpr std::string_view kTowerReset = "Tower_System";
inline constexpr std::string_view kWorship = "Worship_Count";
inline constexpr std::string_view kZyvFightReset = "ZYV_Apply";

}  // namespace ResetId
