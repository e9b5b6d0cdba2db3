#pragma once

#include "qel/base/server/Service.h"

// The requests that raise heroes. Most take {`heroId`}. Further parameters are named beside the request.
class HeroService : public Service {
 public:
#define REQUEST(name, operation)                                              \
  void name(const Value& params, bool blockUI, ResponseCallback callback) {   \
    sendRequest(newRequest(operation, params, std::move(callback)), blockUI); \
  }

  // Levels and quality.
  REQUEST(useCommonExpItems, 10667)  // `items`: item id to count
  REQUEST(useSpExpItems, 10668)      // `items`: item id to count
  REQUEST(requestBuyExpItem, 10688)  // `itemId`, `count`
  REQUEST(requestHeroEvolutionUp, 10651)

  // Skills.
  REQUEST(requestHeroSkillUp, 10652)  // `slotId`
  REQUEST(requestHeroVelarSkillUp, 10653)
  REQUEST(heroSkillQuickLvUp, 10654)
  REQUEST(requestUnLockHeroSkill, 10655)  // `skillId`: the id of the slot
  REQUEST(requestBuySkillPoint, 10665)

  // Stars and what they open.
  REQUEST(requestHeroStarUp, 10656)
  REQUEST(requestDebrisChange, 10657)           // `num`
  REQUEST(requestUpInnerAttributePoint, 10658)  // `innerAttrId`
  REQUEST(requestUpInnerAttribute, 10659)
  REQUEST(requestSoulUnlock, 10660)       // `soulId`
  REQUEST(requestSoulUpByItem, 10661)     // `soulId`, `items`
  REQUEST(requestSoulUpByDiamond, 10662)  // `soulId`, `toLv`

  // Relations and ranks.
  REQUEST(requestRelationUnlock, 10663)  // `relationId`
  REQUEST(requestRelationLvlUp, 10664)   // `relationId`
  REQUEST(requestHeroesRank, 10666)
  REQUEST(shareHeroRelation, 10669)
  REQUEST(findHeroRelationShare, 10670)  // `id`, but no `heroId`

  // Refining, potentials, awakening.
  REQUEST(requestDoHeroRefine, 10671)  // `trainType`, `numType`
  REQUEST(requestSaveHeroRefine, 10672)
  REQUEST(requestGiveUpHeroRefine, 10673)
  REQUEST(requestPotentialStart, 10685)  // `potentialId`
  REQUEST(requestPotentialFeed, 10686)   // `potentialId`, `items`
  REQUEST(requestHeroAwakenUnlock, 10678)
  REQUEST(requestHeroAwakenFinish, 10679)

  // The study group; these take no `heroId`.
  REQUEST(requestStudyGroupUnlockSlot, 10674)   // `consumeType`
  REQUEST(requestStudyGroupJoinSlot, 10675)     // `slot`, `heroID`
  REQUEST(requestStudyGroupQuitSlot, 10676)     // `slot`, `heroID`
  REQUEST(requestStudyGroupQuickenSlot, 10677)  // `slot`

  // Equipment; `EquipSystem` tells their parameters.
  REQUEST(requestWearEquip, 41001)
  REQUEST(requestTakeOffEquip, 41002)
  REQUEST(requestOneKeyWearEquip, 41003)
  REQUEST(requestOneKeyTakeOffEquip, 41004)
  REQUEST(requestUpEquipLevel, 41005)
  REQUEST(requestOneKeyLevelUpEquips, 41006)
  REQUEST(requestUpEquipStar, 41007)
  REQUEST(requestComposeNewEquip, 41008)
  REQUEST(requestDecomposeEquip, 41009)
  REQUEST(requestDecomposeEquipInBatch, 41010)
  REQUEST(requestDecomposeEquipStatus, 41011)
  REQUEST(requestEquipAttachMagic, 41012)
  REQUEST(requestEquipMagicBadgeCompose, 41013)
  REQUEST(requestEquipMagicBadgeComposeBatch, 41014)

  // Rebirth; all of these take `pay`, too.
  REQUEST(requestHeroExpReborn, 10680)
  REQUEST(requestHeroQualityReborn, 10681)
  REQUEST(requestHeroSkillReborn, 10682)
  REQUEST(requestEquipQualityReborn, 10683)
  REQUEST(requestEquipStarReborn, 10684)  // `equipId`

  // Heritage; `heritageId` names a hall, and `heroId` one of the forms that a hero has there.
  REQUEST(requestUnLockHeritage, 41210)
  REQUEST(requestUnLockHeritageHero, 41211)  // `groupId`, `slotId`, `heroId`
  REQUEST(requestChangeHeritageHero, 41212)  // `groupId`, `slotId`, `heroId`
  REQUEST(requestUnLockHeritageSkill, 41213)
  REQUEST(requestUpHeritageSkill, 41214)
  REQUEST(requestGetHeritageTask, 41215)     // no parameters
  REQUEST(requestGetHeritageMaxTask, 41216)  // no parameters

#undef REQUEST
};
