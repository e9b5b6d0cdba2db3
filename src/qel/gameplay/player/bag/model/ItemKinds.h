#pragma once

#include <string_view>

#include "foundation/Value.h"

// Words that the game tables and the server's data use, spelled as they are there.

// The column `Page` of the table "Item": where an item stands in the bag.
namespace BagTabType {
inline constexpr std::string_view kConsumable = "CONSUMABLE", kMaterial = "STUFF", kPiece = "FRAGMENT",
                                  kEquip = "EQUIP", kCurrency = "CURRENCY", kFlowerProp = "FLOWERTASK",
                                  kHonourProp = "HONOUR", kAutoChessItem = "CHEESECARD", kMagicBadge = "MAGICBADGE",
                                  kGarageKit = "GARAGEKIT";
}  // namespace BagTabType

// The column `SubType` of the table "Item": what an item is for.
namespace ItemType {
inline constexpr std::string_view kActionPoint = "POWER_UP", kArenaTicket = "ARENA_TIMES", kArtifact = "ARTI_UP",
                                  kBattleGuess = "Bet", kBirthdayParty = "BIRTHDAY_PARTY", kBoxCd = "BOX_CD",
                                  kBoxRandom = "BOX_RANDOM", kBoxSelect = "BOX_SELECT",
                                  kBoxSelectBox = "BOX_SELECT_BOX", kChatHorn = "WORLD_HORN", kClub = "CLUB",
                                  kClubArenaTicket = "CLUBARENA_TIMES", kCollectTeam = "COLLECT_TEAM",
                                  kCollectUp = "COLLECT_UP", kDiamond = "DIAMOND", kDiamondBox = "DIAMOND_ITEM",
                                  kDiamondDraw = "DIAMOND_DRAW", kDiamondDrawFrag = "DIAMOND_DRAW_FRAG",
                                  kDimondSell = "DIAMOND_ITEM", kDrawDiamond = "DIAMOND_DRAW",
                                  kDrawEquip = "EQUIP_DRAW", kDrawGold = "GOLD_DRAW", kEquipMagicRoll = "ROLL",
                                  kEquipPiece = "EQUIP_F", kExchangeEquip = "EQUIP_EXCHANGE", kExp = "EXP_UP",
                                  kFansClub = "FLOWER_FAN", kGarageKit = "GARAGEKIT", kGenreBook = "SECT_BOOK",
                                  kGenreDrug = "SECT_UP", kGold = "GOLD", kGoldSell = "GOLD_ITEM",
                                  kGoldSoulCrystal = "Gold_SoulCrystal", kHeroEquipRouleau = "EQUIP_QUALITY_UP",
                                  kHeroExp = "HEROEXP_DRUG", kHeroPiece = "HERO_F", kHeroQualityGem = "HERO_QUALITY",
                                  kHeroQualityItem = "HERO_QUALITY_UP", kHeroReborn = "HEROREBORN",
                                  kHeroSoul = "HEROSOUL", kHeroSoulCrystal = "SOULCRYSTAL",
                                  kHeroSoulPiece = "HEROSOUL_F", kHonor = "HONOR", kIMSoulCrystal = "IM_SoulCrystal",
                                  kIRGold = "IR_Gold", kKid = "KID", kMall = "MALL", kMedal = "MEDAL",
                                  kMember = "MEMBER", kMintage = "MINTAGE", kMonthCard = "MONTHCARD",
                                  kMythTimes = "MYTHTIMES", kPageantGift = "FLOWERSHOW", kPlayerExp = "PLAYEREXP_DRUG",
                                  kPower = "POWER", kRedPocket = "RED_POCKET", kSkin = "FASHION", kSoul = "SOUL_UP",
                                  kStageTicket = "STAGEACTIVITY", kStone = "RICH_STONE", kTimePurchase = "TIMEPURCHASE",
                                  kTrial = "TOWER", kUpEquipStar = "EQUIP_STAR", kUpHeroStar = "HERO_STAR",
                                  kVigour = "VIGOUR", kVitality = "VITALITY";
}  // namespace ItemType

// Ids of currencies and other counted resources.
namespace CurrencyIdKind {
inline constexpr std::string_view kAdventure = "IR_Adventure", kArena = "IR_Arena", kArtifact = "IR_ArtiUp",
                                  kArtifactTour = "IR_TourPower", kBattleGuess = "IR_Bet",
                                  kBirthdayPartyCake = "IM_Birthday_Cake", kClub = "IR_Club",
                                  kClubArena = "IR_ClubArena", kClubWar = "IR_ClubBattle",
                                  kClubWarAction = "IR_ClubBattle_Power", kDiamond = "IR_Diamond", kEquip = "IR_Equip",
                                  kFansClub = "IM_Flower", kForage = "IR_Forage", kGold = "IR_Gold",
                                  kHonor = "IR_Honor", kLuckyChildDraw = "IM_LuckyDraw", kMintage = "IR_Mintage",
                                  kMyth = "IR_Myth", kPower = "IR_Power", kRTPVP = "IR_RTPK",
                                  kSkillPoint = "IR_SkillPoint", kSkin = "IR_SkinTicket",
                                  kStageTicket = "IM_StageActivityTicket", kStone = "IR_Stone",
                                  kStudyGroup = "IM_CramBook", kTrial = "IR_Tower", kVigour = "IR_Vigour",
                                  kVitality = "IR_Vitality", kWOF = "IR_WOF", kWOFTerritory = "Territory",
                                  kYuanxiaoLantern = "IM_Lantern", kYuanxiaoLantern2 = "IM_Lantern2", kZyv = "IR_ZYV";
}  // namespace CurrencyIdKind

// Ids of the counts that the server keeps for the player: purchases, calls, renames.
namespace TimeRecordType {
inline constexpr std::string_view kBuyEqTimes = "equipBuyTimes", kBuyGold = "buyGold", kBuySkillPoint = "buySkillPoint",
                                  kBuyStamina = "buyStamina", kBuyVigour = "buyVigour", kBuyVitality = "buyVitality",
                                  kCallFriend = "adCallFriendtime", kChangeName = "changeNickname",
                                  kFastReward = "adFastRewardTime", kFreeTimeByShare = "freeTimeByShare",
                                  kShareGetBuyGoldTime = "freeTimeToClient";
}  // namespace TimeRecordType

// The column `UseType` of the table "Item": what using an item does.
enum class BagUseType { kNone = 0, kUrl = 1, kUse = 2 };
// The tabs of the bag screen. Two names are misleading: `kConsumable` shows materials, and `kCost` shows consumables.
enum class BagItemShowType { kAll = 1, kConsumable = 2, kPiece = 3, kCost = 4 };
enum class SelectItemType { kInvalid = -1, kForSell = 1, kForUse = 2 };
enum class ExhibitionTabType { kHonour = 1, kFlower = 2, kAutoChess = 3 };

class Item;

namespace BagConfig {

bool passesFilter(const Item& item, BagItemShowType type);
bool isCurrency(std::string_view id);
// True if items of this page can be in the bag.
bool isBagPage(std::string_view page);

}  // namespace BagConfig
