#pragma once

// The numbers and names by which game and server speak of the world map.

namespace WOFGameMode {
inline constexpr const char *kPVE = "1", *kClubPVE = "2", *kClubPVP = "3";
}

namespace WOFBuildingType {
inline constexpr const char *kBase = "BASE", *kFort = "FORT", *kBoss = "BOSS";
}

namespace WOFPush {
inline constexpr int kPlayerDiff = 7541, kCellsChange = 7542, kUnlockInfo = 7543, kCommonError = 7544;
}

enum class WOFScheduleTaskType {
  kExpedition = 1,
  kExpeditionBack,
  kExplore,
  kDispatch,
  kMoving,
  kCure,
  kInjury,
  kTech,
  kGiveUpGrid,
  kBuildFort,
};
enum class StartOffType { kExpedition = 1, kExplore, kDispatch };
// `kMarch`: on the way to a cell or back. `kMovement`: stationed at a fort, or on the way between buildings.
enum class WOFTeamState { kMarch = 1, kCuring, kIdle, kInjury, kMovement };
enum class WOFFighterState { kMarch = 1, kCuring, kIdle, kInjury, kMovement };
enum class WOFAreaState { kLock, kAbleToUnLock, kUnlock };
enum class WOFRangeState { kLock, kUnlock };

// Result codes of the world map. Each is also the key of its text.
namespace WOFCode {
enum : int {
  kNotEntered = 52701,
  kTeamLocked,
  kTeamEmpty,
  kTeamBusy,
  kTeamAway,
  kHeroInOtherTeam,
  kHeroBusy,
  kNoStamina,
  kUnderFog,
  kOutOfReach,
  kImpassable,
  kOwnAlready,
  kNoTerritory,
  kNoItem,
  kNotOwn,
  kThereAlready,
  kFortFull,
  kCellBusy,
  kFortHasTeams,
  kTooManyForts,
  kNameRefused,
  kNoSuchTask,
  kTooLateToRecall,
  kNothingToCure,
  kCannotUnlock,
  kConditionUnmet,
  kTechAtTop,
  kTechQueueFull,
  kNotPlain,
};
}
