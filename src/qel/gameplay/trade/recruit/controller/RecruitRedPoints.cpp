// The red points of `RecruitSystem`.

#include "engine/files/UserDefaults.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "qel/gameplay/trade/recruit/events/HeroBoxActivity.h"
#include "qel/gameplay/trade/recruit/events/LimitHeroUpActivity.h"

bool RecruitSystem::hasRecruitHeroRedPoint() const {
  return hasNormalRecruitHeroRedPoint() || hasHeroBoxesRedPoint() || hasLimitUpActivitiesRedPoint();
}

bool RecruitSystem::holdsMany(std::string_view couponId, std::string_view constant) const {
  return _developSystem->getBagSystem()->getItemCount(couponId) >= ConfigReader::getConfigValue(constant).asInt(10);
}

bool RecruitSystem::canJoinFragments(const RecruitPool& pool) const {
  const Value& lastLevel = ConfigReader::getConfigValue("DrawCardFrag_RedPointLevel");
  if (lastLevel && _developSystem->getPlayer()->getLevel() > lastLevel.asInt()) return false;
  const BagEntry* fragments = pool.getFragments();
  return fragments && fragments->count > fragments->item->getTargetId()["amountNeed"].asInt();
}

bool RecruitSystem::hasNormalRecruitHeroRedPoint() const {
  for (const auto& [id, pool] : _manager.getRecruitPools()) {
    if (pool->getType() == RecruitPoolType::kEquip || pool->getType() == RecruitPoolType::kSignet) continue;
    const DrawPrice price = pool->getRealCostIdAndCount(getPriceOptions(*pool));
    if (price.costId != CurrencyIdKind::kGold) {
      if (price.isFree()) return true;
      if (price.costId == pool->getCouponId() && holdsMany(price.costId, "NewRedDot_PartyDiamond") &&
          isTodayCanShow(NORMAL_RECRUIT_HERO_KEY))
        return true;
    }
    if (pool->getType() == RecruitPoolType::kDiamond && canJoinFragments(*pool)) return true;
  }
  return _manager.hasCanRecevieBox();
}

bool RecruitSystem::hasHeroBoxesRedPoint() const {
  return std::ranges::any_of(_activitySystem->getActivitysByType(RecruitEventType::kHeroBox), [this](const auto& one) {
    return hasHeroBoxRedPoint(dynamic_cast<const HeroBoxActivity*>(one.get()));
  });
}

bool RecruitSystem::hasHeroBoxRedPoint(const HeroBoxActivity* activity) const {
  return activity && activity->isVipEnough() && activity->hasFreeDraw();
}

bool RecruitSystem::hasLimitUpActivitiesRedPoint() const {
  return std::ranges::any_of(_activitySystem->getActivitysByType(RecruitEventType::kRateUp), [this](const auto& one) {
    return one->isLive() && hasLimitUpActivityRedPoint(dynamic_cast<const LimitHeroUpActivity*>(one.get()));
  });
}

bool RecruitSystem::hasLimitUpActivityRedPoint(const LimitHeroUpActivity* activity) const {
  if (!activity) return false;
  for (const auto& pool : activity->getRecruitPools()) {
    const DrawPrice price = pool->getRealCostIdAndCount();
    if (price.isFree() || (price.costId == pool->getCouponId() && hasCouponRed(price.costId, activity->getId())))
      return true;
  }
  return activity->hasCanRecevieBox();
}

bool RecruitSystem::hasCouponRed(std::string_view costId, std::string_view activityId) const {
  const Value& rule = ConfigReader::getConfigValue("Draw_Reddot_Level");
  const bool isWorthTelling = _developSystem->getPlayer()->getLevel() < rule["level"].asInt() ||
                              _developSystem->getBagSystem()->getItemCount(costId) >= rule["num"].asInt();
  return isWorthTelling &&
         (activityId.empty() || isTodayCanShow(std::string(LIMIT_UP_ACTIVITIES_RECRUIT_HERO_KEY).append(activityId)));
}

bool RecruitSystem::hasRecruitEquipRedPoint() const {
  return std::ranges::any_of(_manager.getRecruitPools(), [this](const auto& entry) {
    const RecruitPool& pool = *entry.second;
    if (pool.getType() != RecruitPoolType::kEquip) return false;
    const DrawPrice price = pool.getRealCostIdAndCount();
    return price.isFree() || (price.costId == pool.getCouponId() && holdsMany(price.costId, "NewRedDot_EquipDraw") &&
                              isTodayCanShow(RECRUIT_EQUIP_KEY));
  });
}

bool RecruitSystem::isTodayCanShow(std::string_view tag) const {
  const Value seen = UserDefaults::getText(std::string(tag) + _developSystem->getPlayer()->getRid());
  return !TimeUtil::isSameDay(seen.asInt(), GameServerAgent::remoteTimestamp(), kGameDay);
}

void RecruitSystem::setTodayRedPointStatus(std::string_view tag) {
  UserDefaults::setText(std::string(tag) + _developSystem->getPlayer()->getRid(),
                        std::to_string(GameServerAgent::remoteTimestamp()));
}

void RecruitSystem::noteCouponsSeen(std::string_view tag, std::string_view couponId, std::string_view constant) {
  if (!holdsMany(couponId, constant)) return;
  setTodayRedPointStatus(tag);
  dispatch(Event(EVT_REDPOINT_REFRESH));
}
