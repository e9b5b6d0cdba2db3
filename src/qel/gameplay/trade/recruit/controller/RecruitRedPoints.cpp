// The red points of `RecruitSystem`.

#include "qel/base/config/ConfigReader.h"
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
    if (price.costId != CurrencyIdKind::kGold && price.isFree()) return true;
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
  return activity && (activity->hasFreeDraw() || activity->hasCanRecevieBox());
}

bool RecruitSystem::hasCouponRed(std::string_view costId) const {
  const Value& rule = ConfigReader::getConfigValue("Draw_Reddot_Level");
  return _developSystem->getPlayer()->getLevel() < rule["level"].asInt() ||
         _developSystem->getBagSystem()->getItemCount(costId) >= rule["num"].asInt();
}

bool RecruitSystem::hasRecruitEquipRedPoint() const {
  return std::ranges::any_of(_manager.getRecruitPools(), [](const auto& entry) {
    const RecruitPool& pool = *entry.second;
    return pool.getType() == RecruitPoolType::kEquip && pool.getRealCostIdAndCount().isFree();
  });
}
