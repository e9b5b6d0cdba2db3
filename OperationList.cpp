// Written by CMake.
#include "server/core/Operations.h"

// Collects the addresses of 150 operation tables in one null-terminated array, so that one walk
// over kAllOperations reaches them without a list of names in the code that walks. The tables are
// defined in other units; here they are declared first and then entered in the same order. A table
// that is declared but not entered causes no error and is simply not met by the walk, while one
// that is entered but not defined stops the link. Nothing is copied, so a reader sees the tables
// themselves.
extern const Operations kConsoleArenaOperations;
extern const Operations kConsoleEquipOperations;
extern const Operations kConsoleItemOperations;
extern const Operations kConsoleOperations;
extern const Operations kConsolePracticeOperations;
extern const Operations kConsoleStageOperations;
extern const Operations kConsoleTournamentOperations;
// Both words in front of the type count. A const at namespace scope has internal linkage by
// default, so without extern this line would try to define a table private to this unit instead of
// naming the shared one. For the same reason the definition must be extern too, or follow a
// declaration that is, or the link won't find it.
extern const Operations kAdventureOperations;
extern const Operations kEventPointOperations;
extern const Operations kHardStageOperations;
extern const Operations kHeroPresentOperations;
extern const Operations kStageBoxOperations;
extern const Operations kStageOperations;
extern const Operations kStageWorldOperations;
extern const Operations kStoryOperations;
extern const Operations kEquipStageOperations;
extern const Operations kPracticeOperations;
extern const Operations kSecretStageOperations;
extern const Operations kSpStageOperations;
extern const Operations kCoopRunOperations;
extern const Operations kCoopTeamOperations;
// These names are global, so no two tables in the program may share one. That is what the prefixes
// are for: Tower, ClubBoss, Arena and ClubArena each have a table for fights, and a bare
// kFightOperations in several units would give the linker duplicate symbols.
extern const Operations kTowerFightOperations;
extern const Operations kTowerOperations;
extern const Operations kTowerSeasonOperations;
extern const Operations kAutoChessRunOperations;
extern const Operations kCardLibraryOperations;
extern const Operations kBattleChessOperations;
extern const Operations kClubOperations;
extern const Operations kDonationOperations;
extern const Operations kClubBonusOperations;
extern const Operations kJoiningOperations;
extern const Operations kRecruitingOperations;
extern const Operations kTrainingOperations;
extern const Operations kClubBossFightOperations;
extern const Operations kClubBossOperations;
extern const Operations kClubDravokOperations;
extern const Operations kClubDuelOperations;
extern const Operations kClubWarCourseOperations;
extern const Operations kClubWarOperations;
extern const Operations kArenaFightOperations;
extern const Operations kArenaOperations;
extern const Operations kArenaRewardOperations;
extern const Operations kArenaSeasonOperations;
extern const Operations kClubArenaFightOperations;
extern const Operations kClubArenaOperations;
extern const Operations kClubArenaSeasonOperations;
extern const Operations kFriendRoomOperations;
extern const Operations kSparringOperations;
// The order differs from that of kAllModules: kLadderOperations comes before kPageantOperations,
// while kLadderModule comes after kPageantModule. The lengths differ as well, 150 against 75. An
// index into one array therefore says nothing about the other; the ladder is at 48 here and at 30
// there.
extern const Operations kLadderOperations;
extern const Operations kBeautyGuideOperations;
extern const Operations kFansClubOperations;
extern const Operations kPageantOperations;
extern const Operations kPeakBattleOperations;
extern const Operations kTournamentOperations;
extern const Operations kWOFOperations;
// The names run alphabetically for a stretch and then start over, as here, where kWOFOperations is
// followed by kActivityExchangeOperations. The list as a whole isn't sorted, so a lookup can't
// stop early once it has passed the place where a name would be.
extern const Operations kActivityExchangeOperations;
extern const Operations kActivityOperations;
extern const Operations kActivityTaskOperations;
extern const Operations kDoubleDropOperations;
extern const Operations kFestivalOperations;
extern const Operations kBettingOperations;
extern const Operations kDiceOperations;
extern const Operations kGoldEggOperations;
extern const Operations kMoneyCatOperations;
extern const Operations kMythOperations;
extern const Operations kRaceOperations;
extern const Operations kRainOperations;
extern const Operations kRankEventOperations;
extern const Operations kTreasureOperations;
extern const Operations kBargainOperations;
extern const Operations kBirthdayOperations;
extern const Operations kBlessingOperations;
extern const Operations kCarnivalOperations;
extern const Operations kDiamondBowlOperations;
extern const Operations kFestivalWishOperations;
extern const Operations kFreeStaminaOperations;
extern const Operations kHeroBuffOperations;
extern const Operations kMedalOperations;
extern const Operations kWelcomeOperations;
extern const Operations kClubGameOperations;
extern const Operations kEventGameOperations;
extern const Operations kStageGameOperations;
extern const Operations kSignInOperations;
extern const Operations kAlbumOperations;
// The suffix keeps this apart from kArtifactModule and kArtifactStrength, which are objects of
// other types. It matters because on Linux the symbol of a global variable is its bare name,
// without the type: two objects of one name would collide, and a definition whose type differs
// from the declaration would link without a complaint.
extern const Operations kArtifactOperations;
extern const Operations kArtifactShareOperations;
extern const Operations kKidOperations;
extern const Operations kTourOperations;
extern const Operations kWishOperations;
extern const Operations kCollectionOperations;
extern const Operations kCollectionShareOperations;
extern const Operations kFavorOperations;
extern const Operations kEquipBagOperations;
extern const Operations kEquipOperations;
extern const Operations kEquipShareOperations;
extern const Operations kMagicOperations;
extern const Operations kGarageKitOperations;
extern const Operations kAwakenOperations;
extern const Operations kGrowthShareOperations;
extern const Operations kPosterOperations;
extern const Operations kPotentialOperations;
extern const Operations kRebornOperations;
extern const Operations kRefineOperations;
extern const Operations kRelationShareOperations;
extern const Operations kSoulOperations;
extern const Operations kStudyGroupOperations;
extern const Operations kHeritageOperations;
extern const Operations kHeritageShareOperations;
extern const Operations kHeroOperations;
extern const Operations kHeroShareOperations;
extern const Operations kSkillOperations;
extern const Operations kImprintOperations;
extern const Operations kImprintShareOperations;
extern const Operations kLeagueOperations;
extern const Operations kSectOperations;
extern const Operations kSectShareOperations;
extern const Operations kTeamOperations;
extern const Operations kAccountOperations;
extern const Operations kChangesOperations;
extern const Operations kCustomDataOperations;
extern const Operations kPlayerInfoOperations;
extern const Operations kResetOperations;
extern const Operations kSettingOperations;
extern const Operations kBagOperations;
// Not the same table as kPosterOperations, which stands 25 places earlier, at index 99 against
// 124. Both have the same type, so entering one in place of the other in the array compiles and
// links.
extern const Operations kLoginPosterOperations;
extern const Operations kTaskOperations;
extern const Operations kWorldOperations;
extern const Operations kChallengeOperations;
extern const Operations kChatOperations;
extern const Operations kRedPacketOperations;
extern const Operations kTownTalkOperations;
extern const Operations kCommunityOperations;
extern const Operations kFriendOperations;
extern const Operations kMailboxOperations;
extern const Operations kRankOperations;
extern const Operations kStrengthBoardOperations;
extern const Operations kLuckyPackOperations;
extern const Operations kOfferOperations;
extern const Operations kOrderOperations;
extern const Operations kPrivilegeOperations;
extern const Operations kPurseOperations;
extern const Operations kValuedMemberOperations;
extern const Operations kVipOperations;
extern const Operations kPrizeRecruitOperations;
extern const Operations kRateUpOperations;
extern const Operations kRecruitOperations;
extern const Operations kMintageOperations;
extern const Operations kRecoveryOperations;
extern const Operations kShopOperations;
extern const Operations kSkinOperations;

// With kConsoleArenaOperations at index 0 and kSkinOperations at 149, the null is element 150. It
// must stay last: a null further up would hide the tables after it from a walk, and without one
// the walk would run past the end. Where the array is declared without a bound, its size can't be
// asked for, so the null is the only mark of its end. The first const protects the tables from
// changes through these pointers, the second the pointers themselves. The second also gives the
// array internal linkage, unless a declaration seen earlier says extern, so the include has to
// stay above it.
const Operations* const kAllOperations[] = {
    &kConsoleArenaOperations,
    &kConsoleEquipOperations,
    &kConsoleItemOperations,
    &kConsoleOperations,
    &kConsolePracticeOperations,
    &kConsoleStageOperations,
    &kConsoleTournamentOperations,
    &kAdventureOperations,
    &kEventPointOperations,
    &kHardStageOperations,
    &kHeroPresentOperations,
    &kStageBoxOperations,
    &kStageOperations,
    &kStageWorldOperations,
    &kStoryOperations,
    &kEquipStageOperations,
    &kPracticeOperations,
    &kSecretStageOperations,
    &kSpStageOperations,
    &kCoopRunOperations,
    &kCoopTeamOperations,
    &kTowerFightOperations,
    &kTowerOperations,
    &kTowerSeasonOperations,
    &kAutoChessRunOperations,
    &kCardLibraryOperations,
    &kBattleChessOperations,
    &kClubOperations,
    &kDonationOperations,
    &kClubBonusOperations,
    &kJoiningOperations,
    &kRecruitingOperations,
    &kTrainingOperations,
    &kClubBossFightOperations,
    &kClubBossOperations,
    &kClubDravokOperations,
    &kClubDuelOperations,
    &kClubWarCourseOperations,
    &kClubWarOperations,
    &kArenaFightOperations,
    &kArenaOperations,
    &kArenaRewardOperations,
    &kArenaSeasonOperations,
    &kClubArenaFightOperations,
    &kClubArenaOperations,
    &kClubArenaSeasonOperations,
    &kFriendRoomOperations,
    &kSparringOperations,
    &kLadderOperations,
    &kBeautyGuideOperations,
    &kFansClubOperations,
    &kPageantOperations,
    &kPeakBattleOperations,
    &kTournamentOperations,
    &kWOFOperations,
    &kActivityExchangeOperations,
    &kActivityOperations,
    &kActivityTaskOperations,
    &kDoubleDropOperations,
    &kFestivalOperations,
    &kBettingOperations,
    &kDiceOperations,
    &kGoldEggOperations,
    &kMoneyCatOperations,
    &kMythOperations,
    &kRaceOperations,
    &kRainOperations,
    &kRankEventOperations,
    &kTreasureOperations,
    &kBargainOperations,
    &kBirthdayOperations,
    &kBlessingOperations,
    &kCarnivalOperations,
    &kDiamondBowlOperations,
    &kFestivalWishOperations,
    &kFreeStaminaOperations,
    &kHeroBuffOperations,
    &kMedalOperations,
    &kWelcomeOperations,
    &kClubGameOperations,
    &kEventGameOperations,
    &kStageGameOperations,
    &kSignInOperations,
    &kAlbumOperations,
    &kArtifactOperations,
    &kArtifactShareOperations,
    &kKidOperations,
    &kTourOperations,
    &kWishOperations,
    &kCollectionOperations,
    &kCollectionShareOperations,
    &kFavorOperations,
    &kEquipBagOperations,
    &kEquipOperations,
    &kEquipShareOperations,
    &kMagicOperations,
    &kGarageKitOperations,
    &kAwakenOperations,
    &kGrowthShareOperations,
    &kPosterOperations,
    &kPotentialOperations,
    &kRebornOperations,
    &kRefineOperations,
    &kRelationShareOperations,
    &kSoulOperations,
    &kStudyGroupOperations,
    &kHeritageOperations,
    &kHeritageShareOperations,
    &kHeroOperations,
    &kHeroShareOperations,
    &kSkillOperations,
    &kImprintOperations,
    &kImprintShareOperations,
    &kLeagueOperations,
    &kSectOperations,
    &kSectShareOperations,
    &kTeamOperations,
    &kAccountOperations,
    &kChangesOperations,
    &kCustomDataOperations,
    &kPlayerInfoOperations,
    &kResetOperations,
    &kSettingOperations,
    &kBagOperations,
    &kLoginPosterOperations,
    &kTaskOperations,
    &kWorldOperations,
    &kChallengeOperations,
    &kChatOperations,
    &kRedPacketOperations,
    &kTownTalkOperations,
    &kCommunityOperations,
    &kFriendOperations,
    &kMailboxOperations,
    &kRankOperations,
    &kStrengthBoardOperations,
    &kLuckyPackOperations,
    &kOfferOperations,
    &kOrderOperations,
    &kPrivilegeOperations,
    &kPurseOperations,
    &kValuedMemberOperations,
    &kVipOperations,
    &kPrizeRecruitOperations,
    &kRateUpOperations,
    &kRecruitOperations,
    &kMintageOperations,
    &kRecoveryOperations,
    &kShopOperations,
    &kSkinOperations,
    nullptr,
};
