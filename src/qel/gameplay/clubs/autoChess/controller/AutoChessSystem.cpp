#include "qel/gameplay/clubs/autoChess/controller/AutoChessSystem.h"

#include <algorithm>

#include "engine/stage/Scheduler.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/autoChess/AutoChessEvents.h"
#include "qel/gameplay/clubs/autoChess/service/AutoChessService.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr ToastOptions kBoughtToast{.duration = 0.35f};
constexpr double kMergeToastDelayMs = 1000;

}  // namespace

void AutoChessSystem::syncDiff(std::string_view part, const Value& data) {
  if (part == "player.fightCardPlayData") return synchronizeFight(data);
  _autoChess.synchronize(Value::map({{std::string(part.substr(part.find('.') + 1)), data}}));
}

bool AutoChessSystem::battleChessHasRedPoint() const {
  return !GameConfigs::isOn("closeClubJumpGame") && _systemKeeper->isUnlock("AutoChess") && _fight.getFreeTimes() > 0;
}

// ---- The run

ResponseCallback AutoChessSystem::orRefresh(Callback<void(const Value&)> then) {
  return whileAlive([this, then](const Response& response) {
    if (response.isSuccess()) return then(response.data);
    refreshAllData();
  });
}

ResponseCallback AutoChessSystem::thenRedraw(std::string tipKey) {
  return orRefresh([this, tipKey](const Value&) {
    if (!tipKey.empty()) ui::toast(*this, tipKey);
    dispatch(Event(EVT_AUTOCHESS_REFRESH));
  });
}

void AutoChessSystem::requesteInGame() {
  _autoChessService->requesteInGame({}, true, onSuccess([this] { dispatch(Event(EVT_AUTOCHESS_INGAME_SUCC)); }));
}

void AutoChessSystem::buyFightCard(size_t shopIndex) {
  const auto onBought = [this](const Value& data) {
    dispatch(ShowTipEvent(Strings::get("AutoChessTips_16"), kBoughtToast));
    if (data["compound"] == 1)
      delayCallByTime(kMergeToastDelayMs,
                      whileAlive([this] { dispatch(ShowTipEvent(Strings::get("AutoChessTips_22"), kBoughtToast)); }));
    dispatch(Event(EVT_AUTOCHESS_REFRESH));
  };
  _autoChessService->requestBuyFightCard(Value::map({{"cardIndex", shopIndex - 1}}), true, orRefresh(onBought));
}

// The server expects this slot as text and counted from 1, unlike the indexes of the other moves.
void AutoChessSystem::sellFightCard(size_t slot) {
  _autoChessService->requestSellFightCard(Value::map({{"cardIndex", std::to_string(slot)}}), true, thenRedraw());
}

void AutoChessSystem::joinFightCard(size_t handIndex) {
  _autoChessService->requestJoinFightCard(Value::map({{"cardIndex", handIndex - 1}}), true, thenRedraw());
}

void AutoChessSystem::levelupShop() { _autoChessService->requestLevelupShop({}, true, thenRedraw("AutoChessTips_17")); }

void AutoChessSystem::refreshShop() { _autoChessService->requestRefreshShop({}, true, thenRedraw("AutoChessTips_20")); }

void AutoChessSystem::lockShop(int lock) {
  const auto onLocked = [this, lock](const Value&) {
    dispatch(Event(EVT_AUTOCHESS_READYLOCK_SUCC, Value::map({{"lock", lock}})));
  };
  _autoChessService->requestLockShop(Value::map({{"isLock", lock == 1 ? 0 : 1}}), true, orRefresh(onLocked));
}

void AutoChessSystem::goFight(int stageId, int64_t power, const ChessCards& fightCards) {
  const auto onFought = [=, this](const Value& data) {
    Value fight = Value::map({{"stageId", stageId}, {"serverData", data}});
    dispatch(Event(EVT_AUTOCHESS_GOFIGHT_SUCC, fight));
    dispatch(Event(EVT_AUTOCHESS_REFRESH));
    fight.set("power", power).set("fightCards", writeChessCards(fightCards));
    dispatch(ViewEvent(EVT_PUSH_VIEW, "BattleChessFightView", {}, fight));
  };
  _autoChessService->requestFinishAccounts({}, true, orRefresh(onFought));
}

void AutoChessSystem::flopCard(int position) {
  const auto onFlopped = [this, position](const Value& data) {
    dispatch(Event(EVT_AUTOCHESS_FLOPCARD_SUCC, Value::map({{"serverData", data}, {"posIndex", position}})));
  };
  _autoChessService->requestFlopCard({}, true, orRefresh(onFlopped));
}

void AutoChessSystem::refreshAllData() {
  const auto onTold = [this](const Value& data) {
    synchronizeFight(data);
    dispatch(Event(EVT_AUTOCHESS_REFRESH));
  };
  _autoChessService->requesteRefreshAllData({}, true, onSuccess(onTold));
}

// ---- The collection

CardEntries AutoChessSystem::getShowCardList() const {
  CardEntries entries = _autoChess.listFreeCopies();
  for (const auto& [slotId, desk] : _autoChess.getDeskMap())
    std::erase_if(entries, [&](const CardEntry& entry) { return entry.is(desk.getCardId(), desk.getQuality()); });
  sortCardEntries(entries, CardTabType::kQuality);
  return entries;
}

void AutoChessSystem::requestComposeCard(std::string_view cardId, int quality, const Value& materials) {
  _autoChessService->requestComposeCard(
      Value::map({{"cardId", cardId}, {"quality", quality}, {"materials", materials}}), true,
      onSuccess([this](const Value& data) { dispatch(Event(EVT_AUTO_COMPOSE_CARD_SUC, data)); }));
}

void AutoChessSystem::insertCard(std::string_view cardId, int quality, const Value& slotId) {
  _autoChessService->requestInsertCard(Value::map({{"cardId", cardId}, {"quality", quality}, {"slotId", slotId}}), true,
                                       {});
}

void AutoChessSystem::unsetCard(const Value& slotId) {
  _autoChessService->requestUnsetCard(Value::map({{"slotId", slotId}}), true, {});
}

void AutoChessSystem::requestRankList(int rankType, int64_t first, int64_t last, Callback<void()> callback) {
  const auto onPage = [=, this](const Value& page) {
    if (std::exchange(_heldRankType, rankType) != rankType || first == 1) _autoChess.getRankList().cleanUp();
    _autoChess.syncRankData(page);
    callback();
  };
  _autoChessService->requestRankList(Value::map({{"rankType", rankType}, {"start", first}, {"end", last}}), true,
                                     onSuccess(onPage));
}
