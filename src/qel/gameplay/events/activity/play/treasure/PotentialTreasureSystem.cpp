#include "qel/gameplay/events/activity/play/treasure/PotentialTreasureSystem.h"

#include "engine/files/UserDefaults.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/play/treasure/PotentialTreasureActivity.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

namespace {

constexpr std::string_view kSkipAnimKey = "PotentialTreasureSystem_SkipAnim",
                           kSkipCostKey = "PotentialTreasureSystem_getSkipCostWindows",
                           kStoneGuideKey = "hasPotentialTreasureStoneGuide";

}  // namespace

void PotentialTreasureSystem::requestPotentialTreasureGravel(std::string_view activityId,
                                                             TreasureRules::DrawType costType) {
  _activitySystem->requestDoActivity(activityId, Value::map({{"doActivityType", 101}, {"drawType", costType}}));
}

void PotentialTreasureSystem::requestPotentialTreasureGetReward(std::string_view activityId, int rewardType) {
  _activitySystem->requestDoActivity(activityId, Value::map({{"doActivityType", 102}, {"obtainType", rewardType}}));
}

void PotentialTreasureSystem::requestPotentialTreasureContinueOpen(std::string_view activityId) {
  _activitySystem->requestDoActivity(activityId, Value::map({{"doActivityType", 103}}));
}

void PotentialTreasureSystem::requestPotentialTreasureDoubleReward(std::string_view activityId) {
  _activitySystem->requestDoActivity(activityId, Value::map({{"doActivityType", 104}}));
}

void PotentialTreasureSystem::PotentialTreasureContinueAnim() { dispatch(Event(EVT_POTENTIALACTIVITY_CONTINUE_ANIM)); }

PotentialTreasureActivity* PotentialTreasureSystem::find(std::string_view activityId) const {
  return _activitySystem->getActivityById<PotentialTreasureActivity>(activityId);
}

Value PotentialTreasureSystem::gePotentialWeekDay(std::string_view activityId) const {
  const PotentialTreasureActivity* stone = find(activityId);
  const DateTime date = TimeUtil::localDate(ActivitySystem::getCurSystemTime() - kGameDay.hour * 3600);
  return stone ? stone->getCurrentConfig(date.wday - 1) : Value();
}

int64_t PotentialTreasureSystem::getFreeCostDiomand(std::string_view activityId, int64_t laveTime) const {
  const PotentialTreasureActivity* stone = find(activityId);
  return stone ? TreasureRules::getSkipPrice(laveTime, stone->getFreeCloodsTimes(), stone->getFreeCostDiamond()) : 0;
}

bool PotentialTreasureSystem::hasRedPoint(std::string_view activityId) const {
  const PotentialTreasureActivity* stone = find(activityId);
  return stone && stone->getFreeDrawTimes() < stone->getFreeTotalNum() &&
         stone->getFreeEndTime() / 1000 <= ActivitySystem::getCurSystemTime();
}

std::string PotentialTreasureSystem::getOwnKey(std::string_view name) const {
  return std::string(name) + _developSystem->getPlayer()->getRid();
}

bool PotentialTreasureSystem::getSkipAnimStatus() const { return UserDefaults::getFlag(getOwnKey(kSkipAnimKey)); }
void PotentialTreasureSystem::setSkipAnimStatus(bool skips) { UserDefaults::setFlag(getOwnKey(kSkipAnimKey), skips); }
bool PotentialTreasureSystem::getSkipCostWindows() const { return UserDefaults::getFlag(getOwnKey(kSkipCostKey)); }
void PotentialTreasureSystem::setSkipCostWindows(bool skips) { UserDefaults::setFlag(getOwnKey(kSkipCostKey), skips); }
void PotentialTreasureSystem::noteStoneGuideDone() { UserDefaults::setFlag(getOwnKey(kStoneGuideKey), true); }

bool PotentialTreasureSystem::getPotentialTreasureStoneGuide(std::string_view activityId) const {
  return find(activityId) && UserDefaults::getFlag(getOwnKey(kStoneGuideKey));
}
