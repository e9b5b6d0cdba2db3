#include "qel/gameplay/bag/controller/BagSystem.h"

#include <algorithm>

#include "qel/assets/PlayerFacts.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/StatisticSystem.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/bag/BagEvents.h"
#include "qel/gameplay/bag/service/BagService.h"
#include "qel/gameplay/develop/controller/DevelopSystem.h"
#include "qel/gameplay/develop/model/Player.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

// Tells the shared widgets what the player holds.
class BagFacts : public PlayerFacts {
 public:
  int64_t getItemCount(std::string_view itemId) const override { return _bagSystem->getItemCount(itemId); }

 private:
  Inject<BagSystem> _bagSystem{this};
};

}  // namespace

void BagSystem::userInject() {
  getInjector()->mapSingletonOf<PlayerFacts, BagFacts>();
  getBag()->setBagReporter([](const Value& report) { StatisticSystem::send(report); });
}

Bag* BagSystem::getBag() const { return _developSystem->getPlayer()->getBag(); }

int64_t BagSystem::getItemCount(std::string_view id) const {
  return id == CurrencyIdKind::kPower ? getPower() : getBag()->getCount(id);
}

int64_t BagSystem::getPower() const {
  const BagEntry* entry = getBag()->getEntryById(CurrencyIdKind::kPower);
  if (!entry) return 0;
  const int64_t limit = getRecoveryPowerLimit(_developSystem->getPlayer()->getLevel());
  const int64_t period = std::max<int64_t>(1, ConfigReader::getConfigValue("Power_Recover").asInt(360));
  if (entry->count >= limit) return entry->count;
  const int64_t since = GameServerAgent::remoteTimestamp() - entry->item->getLastRecoverTime();
  return std::min(limit, entry->count + std::max<int64_t>(0, since) / period);
}

int64_t BagSystem::getRecoveryPowerLimit(int playerLevel) const {
  return ConfigReader::getDataByNameIdAndKey("PlayerLevel", playerLevel, "PowerLimit").asInt();
}

bool BagSystem::isPowerFull(int64_t amount) const {
  return getPower() + amount > ConfigReader::getConfigValue("Power_Max").asInt(999);
}

bool BagSystem::checkCostEnough(std::string_view id, int64_t amount, Shortage shortage) {
  if (getItemCount(id) >= amount) return true;
  tellShortage(id, amount, shortage);
  return false;
}

void BagSystem::tellShortage(std::string_view id, int64_t amount, Shortage shortage) {
  const std::string text = Strings::get("Bag_TooLittle", {{"name", Item::getName(id)}});
  switch (shortage) {
    case Shortage::kSilent: break;
    case Shortage::kTip: dispatch(ShowTipEvent(text)); break;
    case Shortage::kSource:
    case Shortage::kPopup: showWayToMore(id, amount); break;
    case Shortage::kAlert:
      dispatch(PopupEvent("alertView",
                          Value::map({{"title", Strings::get("Tower_Text48")},
                                      {"content", text + " " + Strings::get("Bag_GetMore")},
                                      {"sureBtn", Value::map()},
                                      {"cancelBtn", Value::map()}}),
                          whileAlive([this, id = std::string(id), amount](const Value& answer) {
                            if (isConfirmed(answer)) showWayToMore(id, amount);
                          })));
  }
}

void BagSystem::showWayToMore(std::string_view id, int64_t amount) {
  auto openUnlocked = [this](const char* feature, const char* view) {
    if (auto unlock = getInjector()->getInstance<SystemKeeper>()->isUnlock(feature))
      dispatch(PopupEvent(view));
    else
      dispatch(ShowTipEvent(unlock.tip));
  };
  if (id == CurrencyIdKind::kPower) return dispatch(PopupEvent("BuyPowerView")), void();
  if (id == CurrencyIdKind::kGold) return openUnlocked("BuyGold", "BuyGoldView");
  dispatch(PopupEvent("SourceView", Value::map({{"id", id}, {"needNum", amount}})));
}

void BagSystem::requestUseItem(std::string_view itemId, int64_t count, Callback<void(const Value&)> callback) {
  _service->requestUseItem(Value::map({{"itemId", itemId}, {"count", count}}), true,
                           whileAlive([this, callback](const Response& response) {
                             if (!response.isSuccess()) return;
                             callback(response.data["rewards"]);
                             dispatch(Event(EVT_BAGUSEITEM_SUCC, Value::map({{"tip", response.data["tip"]}})));
                           }));
}

void BagSystem::requestComposeHero(std::string_view pieceId, Callback<void(const std::string&)> callback) {
  _service->requestComposeHero(Value::map({{"itemId", pieceId}}), true, whileAlive([callback](const Response& response) {
                                 if (response.isSuccess()) callback(response.data["heroId"].asText());
                               }));
}
