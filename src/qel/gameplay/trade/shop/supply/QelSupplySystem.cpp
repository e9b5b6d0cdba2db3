#include "qel/gameplay/trade/shop/supply/QelSupplySystem.h"

#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/shared/popups/HomePopupQueue.h"
#include "qel/gameplay/trade/shop/ShopEvents.h"
#include "qel/gameplay/trade/shop/service/ShopService.h"

void QelSupplySystem::userInject() { mapEventListener(EVT_SUPPLY_FINISH, &QelSupplySystem::onFinished); }

void QelSupplySystem::startAfterLogin() {
  _homePopups->addForEveryVisit(HomePopup::kRecovery, bind(&QelSupplySystem::openOnceADay));
}

void QelSupplySystem::openOnceADay() {
  if (isOnOffer() && !_customData->getDateGlanceByTag(GamePerDayType::kSupply)) dispatch(PopupEvent("QelSupplyView"));
}

// Makes the home screen update its entries, so that the one of this offer goes.
void QelSupplySystem::onFinished() { dispatch(Event(EVT_REDPOINT_REFRESH)); }

void QelSupplySystem::synchronize(const Value& recoverInfo) {
  _afkDays = recoverInfo["afkDays"].asInt();
  _endTime = recoverInfo["endTime"].asInt();
  _supplies.clear();
  for (const auto& [id, ways] : recoverInfo["supplies"].entries()) _supplies.emplace(id, ways);
}

int64_t QelSupplySystem::getCountdown() const { return _endTime - GameServerAgent::remoteTimestamp(); }

std::vector<Value> QelSupplySystem::getResourceData() {
  std::vector<Value> rows;
  for (const auto& [id, row] : ConfigReader::getDataTable("ResourceRecovery").entries()) rows.push_back(row);
  std::ranges::stable_sort(rows, {}, [](const Value& row) { return row["Order"].asInt(); });
  return rows;
}

const SupplyRecord* QelSupplySystem::getSupplyDataById(std::string_view id) const {
  const auto found = _supplies.find(id);
  return found == _supplies.end() ? nullptr : &found->second;
}

std::vector<const SupplyRecord*> QelSupplySystem::getSupplyList() const {
  std::vector<const SupplyRecord*> open;
  for (const auto& [id, supply] : _supplies)
    if (!supply.isFinished()) open.push_back(&supply);
  return open;
}

bool QelSupplySystem::hasFreeWay() const {
  return std::ranges::any_of(_supplies, [](const auto& one) { return one.second.isOpen(StageGetType::kFree); });
}

void QelSupplySystem::requestGetSupplyReward(const std::string& positionId, StageGetType way, Answered callback) {
  _service->requestSupply(Value::map({{"positionId", positionId}, {"way", way}}), true, onSuccess(callback));
}

void QelSupplySystem::requestOneKeyGetSupplyReward(bool isGetAll, Answered callback) {
  _service->requestAllSupplies(Value::map({{"isGetAll", isGetAll}}), true, onSuccess(callback));
}
