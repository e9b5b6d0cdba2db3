// Written by CMake.
#include "vosk/ModuleRecord.h"

// Collects the addresses of 75 module records in one null-terminated array, so that code can reach
// the modules by a walk over kAllModules without naming them. The records are only declared here
// and defined in other units, and the array holds pointers, not copies. A further module needs two
// lines, a declaration and an entry before the null. As an entry takes the address, a record
// without a definition stops the link, and one in a static library is drawn into the program even
// if nothing else names it.
extern const ModuleRecord kGalleryModule;
extern const ModuleRecord kToolkitModule;
extern const ModuleRecord kStartupModule;
extern const ModuleRecord kServerModule;
extern const ModuleRecord kSystemsModule;
extern const ModuleRecord kRTPVPModule;
// The order isn't alphabetical, here or in the array: kBattleModule comes after kRTPVPModule and
// before kEventPointModule. To find a module by name takes a walk from the start, as a binary
// search would miss entries.
extern const ModuleRecord kBattleModule;
extern const ModuleRecord kEventPointModule;
extern const ModuleRecord kStageModule;
extern const ModuleRecord kAdventureModule;
extern const ModuleRecord kHardStageModule;
extern const ModuleRecord kStoryMemoryModule;
extern const ModuleRecord kEquipStageModule;
extern const ModuleRecord kSecretStageModule;
extern const ModuleRecord kSpStageModule;
extern const ModuleRecord kStagePracticeModule;
extern const ModuleRecord kTeamBattleModule;
extern const ModuleRecord kTowerModule;
extern const ModuleRecord kAutoChessModule;
extern const ModuleRecord kBattleChessPvpModule;
extern const ModuleRecord kClubModule;
extern const ModuleRecord kClubBossModule;
extern const ModuleRecord kClubDravokModule;
extern const ModuleRecord kClubDuelModule;
extern const ModuleRecord kClubWarModule;
// The records share one type, so the compiler can't tell a mix-up of similar names, such as this
// one and kClubArenaModule. With one entered twice and the other left out, the array still builds,
// and a walk meets the first twice.
extern const ModuleRecord kArenaModule;
extern const ModuleRecord kClubArenaModule;
extern const ModuleRecord kFriendPvpModule;
extern const ModuleRecord kPageantModule;
extern const ModuleRecord kPeakBattleModule;
extern const ModuleRecord kLadderModule;
extern const ModuleRecord kTournamentModule;
extern const ModuleRecord kWOFModule;
extern const ModuleRecord kActivityModule;
extern const ModuleRecord kActivityPlayModule;
extern const ModuleRecord kRewardEventsModule;
extern const ModuleRecord kMiniGameModule;
extern const ModuleRecord kMonthSignInModule;
extern const ModuleRecord kArtifactModule;
extern const ModuleRecord kCollectionModule;
extern const ModuleRecord kEquipModule;
extern const ModuleRecord kGarageKitModule;
extern const ModuleRecord kGrowthModule;
extern const ModuleRecord kHeritageModule;
extern const ModuleRecord kHeroModule;
extern const ModuleRecord kHeroScreensModule;
extern const ModuleRecord kImprintModule;
extern const ModuleRecord kLeagueModule;
extern const ModuleRecord kSectModule;
extern const ModuleRecord kEmbattleModule;
extern const ModuleRecord kGuideModule;
extern const ModuleRecord kHeroPosterModule;
extern const ModuleRecord kHomeModule;
extern const ModuleRecord kNewsModule;
extern const ModuleRecord kPosterModule;
extern const ModuleRecord kStrongModule;
extern const ModuleRecord kBagModule;
extern const ModuleRecord kCustomDataModule;
extern const ModuleRecord kDevelopModule;
extern const ModuleRecord kPlayerInfoModule;
extern const ModuleRecord kResetModule;
extern const ModuleRecord kSettingModule;
extern const ModuleRecord kTaskModule;
extern const ModuleRecord kSharedModule;
extern const ModuleRecord kChatModule;
extern const ModuleRecord kCommunityModule;
extern const ModuleRecord kFriendModule;
extern const ModuleRecord kMailboxModule;
extern const ModuleRecord kRankModule;
extern const ModuleRecord kShareModule;
extern const ModuleRecord kRechargeModule;
extern const ModuleRecord kRecruitModule;
extern const ModuleRecord kShopModule;
extern const ModuleRecord kLaunchModule;
extern const ModuleRecord kStoryModule;

// The entries keep the order of the declarations, from kGalleryModule at index 0 to kStoryModule
// at 74, and the null stands at 75. A walk has to test the pointer for null before it reads the
// record. Addresses of globals are constants, so the array is complete before any static
// constructor runs. The records behind it have that guarantee only if their own initializers are
// constant too, so a static constructor that reads them through the array may come too early.
const ModuleRecord* const kAllModules[] = {
    &kGalleryModule,
    &kToolkitModule,
    &kStartupModule,
    &kServerModule,
    &kSystemsModule,
    &kRTPVPModule,
    &kBattleModule,
    &kEventPointModule,
    &kStageModule,
    &kAdventureModule,
    &kHardStageModule,
    &kStoryMemoryModule,
    &kEquipStageModule,
    &kSecretStageModule,
    &kSpStageModule,
    &kStagePracticeModule,
    &kTeamBattleModule,
    &kTowerModule,
    &kAutoChessModule,
    &kBattleChessPvpModule,
    &kClubModule,
    &kClubBossModule,
    &kClubDravokModule,
    &kClubDuelModule,
    &kClubWarModule,
    &kArenaModule,
    &kClubArenaModule,
    &kFriendPvpModule,
    &kPageantModule,
    &kPeakBattleModule,
    &kLadderModule,
    &kTournamentModule,
    &kWOFModule,
    &kActivityModule,
    &kActivityPlayModule,
    &kRewardEventsModule,
    &kMiniGameModule,
    &kMonthSignInModule,
    &kArtifactModule,
    &kCollectionModule,
    &kEquipModule,
    &kGarageKitModule,
    &kGrowthModule,
    &kHeritageModule,
    &kHeroModule,
    &kHeroScreensModule,
    &kImprintModule,
    &kLeagueModule,
    &kSectModule,
    &kEmbattleModule,
    &kGuideModule,
    &kHeroPosterModule,
    &kHomeModule,
    &kNewsModule,
    &kPosterModule,
    &kStrongModule,
    &kBagModule,
    &kCustomDataModule,
    &kDevelopModule,
    &kPlayerInfoModule,
    &kResetModule,
    &kSettingModule,
    &kTaskModule,
    &kSharedModule,
    &kChatModule,
    &kCommunityModule,
    &kFriendModule,
    &kMailboxModule,
    &kRankModule,
    &kShareModule,
    &kRechargeModule,
    &kRecruitModule,
    &kShopModule,
    &kLaunchModule,
    &kStoryModule,
    nullptr,
};
