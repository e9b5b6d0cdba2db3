#pragma once

// Which positions a list shows; the others are those of `HeroEquipType`.
enum class EquipSlotBtnType { kAll = 0, kWeapon, kArmor, kShoes, kOther };
// The ways in which a piece may grow. Evolving and quality have no page.
enum class EquipViewType { kLevel = 1, kStar, kEvolve, kQuality, kMagic };
enum class EquipBagTabType { kBag = 1, kAttachMagic };
enum class EquipSortType { kRarity = 1, kLevel, kDate };
using EquipBagSelectTabType = EquipSortType;
// The reasons for a red point.
enum class EquipRedPointFilter { kWear = 1, kReplace, kLevel, kStar };

// Keys of `UserDefaults`.
namespace EquipFlags {
// One for the device: true from when the bag list closes until another piece comes.
inline constexpr const char* kNewMarksSeen = "EquipBag_NewGet_StarClick";
// These are followed by the player's id. The bag was opened since the last piece came; when the tab was last opened.
inline constexpr const char *kBagOpened = "StrengthenSoulSlotView_onClickBag",
                            *kTabOpenedAt = "EquipRedPointEvn_StarClick";
}  // namespace EquipFlags
