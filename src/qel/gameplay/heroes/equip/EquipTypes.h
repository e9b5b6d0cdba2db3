#pragma once

// The positions whose pieces a list shows: all, or one of `HeroEquipType`.
enum class EquipSlotBtnType { kAll = 0, kWeapon, kArmor, kShoes, kOther };
// The ways to raise a piece. There are no pages for `kEvolve` and `kQuality`.
enum class EquipViewType { kLevel = 1, kStar, kEvolve, kQuality, kMagic };
enum class EquipBagTabType { kBag = 1, kAttachMagic };
enum class EquipSortType { kRarity = 1, kLevel, kDate };
using EquipBagSelectTabType = EquipSortType;
// The reasons why a position of a hero can have a red point.
enum class EquipRedPointFilter { kWear = 1, kReplace, kLevel, kStar };

// Keys of `UserDefaults`, by which this device remembers what the player has seen.
namespace EquipFlags {
// True from when the bag's list closes until the player gets another piece or logs in. All players of the device share
// it.
inline constexpr const char* kNewMarksSeen = "EquipBag_NewGet_StarClick";
// The player's id follows these keys. `kBagOpened` is true if the equipment tab's bag button was tapped since the last
// new piece. `kTabOpenedAt` is when the equipment tab was last opened, in seconds of the server's clock.
inline constexpr const char *kBagOpened = "StrengthenSoulSlotView_onClickBag",
                            *kTabOpenedAt = "EquipRedPointEvn_StarClick";
}  // namespace EquipFlags
