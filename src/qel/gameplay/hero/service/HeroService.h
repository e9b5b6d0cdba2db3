#pragma once

#include "qel/base/server/Service.h"

// The requests that raise heroes. Most take {`heroId`}; what else, stands beside them.
class HeroService : public Service {
 public:
#define REQUEST(name, operation)                                              \
  void name(const Value& params, bool blockUI, ResponseCallback callback) {   \
    sendRequest(newRequest(operation, params, std::move(callback)), blockUI); \
  }

  // Levels and quality.
  REQUEST(useCommonExpItems, 10667)  // `items`: item id to count
  REQUEST(useSpExpItems, 10668)      // the same
  REQUEST(requestBuyExpItem, 10688)  // `itemId`, `count`
  REQUEST(requestHeroEvolutionUp, 10651)

  // Skills.
  REQUEST(requestHeroSkillUp, 10652)  // `slotId`
  REQUEST(requestHeroVelarSkillUp, 10653)
  REQUEST(heroSkillQuickLvUp, 10654)
  REQUEST(requestUnLockHeroSkill, 10655)  // `skillId`: the slot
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

#undef REQUEST
};
