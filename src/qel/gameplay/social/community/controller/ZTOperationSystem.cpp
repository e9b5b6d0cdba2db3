#include "qel/gameplay/social/community/controller/ZTOperationSystem.h"

#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/service/DevelopService.h"

void ZTOperationSystem::requestZTOperation() {
  getService()->requestZTOperation(Value::map(), onSuccess(bind(&ZTOperationSystem::syncData)), true);
}

void ZTOperationSystem::syncData(const Value& list) {
  _operationList.clear();
  for (size_t i = 0; list[i]; ++i) _operationList.emplace_back(list[i]);
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void ZTOperationSystem::listenPush() {
  getService()->listenPushChange(whileAlive([this](int, const Value& push) {
    if (push["updatePush"] == 1) requestZTOperation();
  }));
}

std::vector<ZTOperationItem> ZTOperationSystem::getShown() const {
  std::vector<ZTOperationItem> shown = _operationList;
  std::erase_if(shown, [](const ZTOperationItem& item) { return !item.isShown(GameServerAgent::remoteTimestamp()); });
  return shown;
}

bool ZTOperationSystem::hasRedPoint() { return std::ranges::any_of(getShown(), &ZTOperationItem::hasRed); }

void ZTOperationSystem::describeEntry(std::string_view, EntryState& state) {
  const std::vector<ZTOperationItem> shown = getShown();
  state.isShown = !shown.empty();
  state.hasRedPoint = std::ranges::any_of(shown, &ZTOperationItem::hasReward);
}

ZTOperationItem* ZTOperationSystem::findItem(const std::string& buttonId) {
  const auto item = std::ranges::find(_operationList, buttonId, &ZTOperationItem::getButtonId);
  return item == _operationList.end() ? nullptr : &*item;
}

void ZTOperationSystem::claimReward(const std::string& buttonId) {
  ZTOperationItem* item = findItem(buttonId);
  if (!item || !item->hasReward()) return;
  item->setRewardTaken();
  _developService->requestCommunityReward(
      {}, true, onSuccess([this](const Value& data) { _developSystem->showRewards(data["rewards"]); }));
}

void ZTOperationSystem::markSeen(const std::string& buttonId) {
  ZTOperationItem* item = findItem(buttonId);
  if (!item || !item->hasRed()) return;
  item->setRed(false);
  getService()->requestSeen(Value::map({{"buttonId", buttonId}}));
  dispatch(Event(EVT_REDPOINT_REFRESH));
}
