#include "qel/gameplay/trade/recruit/model/RecruitPoolManager.h"

#include "qel/base/config/ConfigReader.h"

namespace {

Ref<RecruitPool> makeStandardPool(std::string_view id) {
  const std::string_view type = ConfigReader::getDataByNameIdAndKey("DrawCard", id, "DrawCardType").text();
  if (type == RecruitPoolType::kGold || type == RecruitPoolType::kDiamond) return make<RecruitHeroPool>(id);
  if (type == RecruitPoolType::kEquip) return make<RecruitEquipPool>(id);
  if (type == RecruitPoolType::kTime) return make<RecruitTimePool>(id);
  if (type == RecruitPoolType::kSignet) return make<RecruitSignetPool>(id);
  return {};
}

}  // namespace

RecruitPoolManager::RecruitPoolManager()
    : _nextSSRTimes(ConfigReader::getConfigValue("DrawCard_Diamond_Bottom").asInt()) {
  for (std::string_view id : RecruitPoolId::kAll)
    if (const Ref<RecruitPool> pool = makeStandardPool(id)) {
      pool->setOwner(this);
      _pools.emplace(id, pool);
    }
  initBoxesData();
}

RecruitPool* RecruitPoolManager::getRecruitPoolById(std::string_view id) const {
  const auto found = _pools.find(id);
  return found == _pools.end() ? nullptr : found->second.get();
}

void RecruitPoolManager::initBoxesData() {
  _boxes.clear();
  for (const auto& [times, rewardId] : ConfigReader::getConfigValue("DrawCardDiamond_TimesReward").entries())
    _boxes.push_back({Value(times).asInt(), rewardId.asText()});
  std::ranges::sort(_boxes, {}, &RecruitBox::times);
  for (size_t i = 0; i < _boxes.size(); ++i) _boxes[i].index = i + 1;
}

const Value& RecruitPoolManager::getBoxesBubbleData() const {
  return ConfigReader::getConfigValue("DrawCard_Box_Bubble");
}

void RecruitPoolManager::sync(const Value& data) {
  for (const auto& [id, pool] : _pools) pool->sync(data["counterMap"][id]);
  syncBoxes(data);
  syncFreeDraws(data);
  _diamondRecruitTimes = data["drawTimeMap"][RecruitPoolType::kDiamond].asInt(_diamondRecruitTimes);
  if (data["posterHeroId"]) _posterHeroId = data["posterHeroId"].asText();
  _isUseDiaCoupon = data["isUseDiaCoupon"].asFlag(_isUseDiaCoupon);
  _isUseEquipCoupon = data["useEquipRecruitCoupon"].asFlag(_isUseEquipCoupon);
  _useSignetDrawCoupon = data["useSignetDrawCoupon"].asFlag(_useSignetDrawCoupon);
  _nextSSRTimes = data["nextSSRTime"].asInt(_nextSSRTimes);
}

void RecruitPoolManager::syncBoxes(const Value& data) {
  if (data["accPoints"]) {
    _boxRewardRecruitTimes = data["accPoints"].asInt();
    reachRecruitBoxes(_boxes, _boxRewardRecruitTimes, data["resetStatus"].isOn());
  }
  for (RecruitBox& box : _boxes)
    if (box.state == RecruitBoxState::kCanReceive &&
        std::ranges::count(data["pointRewarded"].items(), Value(box.times)))
      box.state = RecruitBoxState::kHasReceived;
}

void RecruitPoolManager::syncFreeDraws(const Value& data) {
  if (RecruitPool* gold = getRecruitPoolById(RecruitPoolId::kHeroGoldOne))
    gold->setLastFreeTimestamp(data["goldFreeTimestamp"].asInt(gold->getLastFreeTimestamp()));
  for (const auto& [key, id] : {std::pair{"diamondDrawOnceFree", RecruitPoolId::kHeroDiamondOnce},
                                std::pair{"equipDrawOnceFree", RecruitPoolId::kEquipOnce}})
    if (RecruitPool* pool = getRecruitPoolById(id))
      pool->setDailyFreeTimes(data[key]["value"].asInt(pool->getDailyFreeTimes()));
}

void RecruitPoolManager::syncPosterHeroIdList(const Value& heroIds) {
  for (const Value& id : heroIds.items()) _posterHeroIdList.push_back(id.asText());
}

bool RecruitPoolManager::usesCouponsFor(std::string_view poolType) const {
  if (poolType == RecruitPoolType::kDiamond) return _isUseDiaCoupon;
  if (poolType == RecruitPoolType::kEquip) return _isUseEquipCoupon;
  return poolType != RecruitPoolType::kSignet || _useSignetDrawCoupon;
}
