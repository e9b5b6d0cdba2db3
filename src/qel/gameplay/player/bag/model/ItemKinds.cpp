#include "qel/gameplay/player/bag/model/ItemKinds.h"

#include <unordered_set>

#include "qel/gameplay/player/bag/model/Item.h"

bool BagConfig::passesFilter(const Item& item, BagItemShowType type) {
  if (!item.isVisible()) return false;
  const std::string_view page = item.getTabType();
  switch (type) {
    case BagItemShowType::kAll: return page != BagTabType::kCurrency;
    case BagItemShowType::kConsumable: return page == BagTabType::kMaterial;
    case BagItemShowType::kPiece: return page == BagTabType::kPiece;
    case BagItemShowType::kCost: return page == BagTabType::kConsumable;
  }
  return false;
}

bool BagConfig::isBagPage(std::string_view page) {
  using namespace BagTabType;
  static const std::unordered_set<std::string_view> kPages = {kAutoChessItem, kConsumable, kCurrency,   kEquip,
                                                              kFlowerProp,    kGarageKit,  kHonourProp, kMagicBadge,
                                                              kMaterial,      kPiece};
  return kPages.contains(page);
}

bool BagConfig::isCurrency(std::string_view id) {
  using namespace CurrencyIdKind;
  static const std::unordered_set<std::string_view> kIds = {kAdventure,
                                                            kArena,
                                                            kArtifact,
                                                            kArtifactTour,
                                                            kBattleGuess,
                                                            kBirthdayPartyCake,
                                                            kClub,
                                                            kClubArena,
                                                            kClubWar,
                                                            kClubWarAction,
                                                            kDiamond,
                                                            kEquip,
                                                            kFansClub,
                                                            kForage,
                                                            kGold,
                                                            kHonor,
                                                            kLuckyChildDraw,
                                                            kMintage,
                                                            kMyth,
                                                            kPower,
                                                            kRTPVP,
                                                            kSkillPoint,
                                                            kSkin,
                                                            kStageTicket,
                                                            kStone,
                                                            kStudyGroup,
                                                            kTrial,
                                                            kVigour,
                                                            kVitality,
                                                            kWOF,
                                                            kWOFTerritory,
                                                            kYuanxiaoLantern,
                                                            kYuanxiaoLantern2,
                                                            kZyv};
  return kIds.contains(id);
}
