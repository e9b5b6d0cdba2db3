// The requests of `ShopSystem`.

#include "qel/assets/Shorthand.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/scene/SceneNames.h"
#include "qel/gameplay/heroes/growth/GrowthEvents.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "qel/gameplay/trade/shop/service/ShopService.h"
#include "vosk/Injector.h"

namespace {

Value nameShop(const std::string& shopId) { return Value::map({{"shopId", shopId}}); }

Value namePosition(const std::string& shopId, const std::string& positionId) {
  return nameShop(shopId).set("positionId", positionId);
}

}  // namespace

void ShopSystem::requestGetShops(Callback<void()> callback) {
  _service->requestGetShops({}, true, onSuccess([this, callback](const Value& shops) {
                              initSync(shops);
                              callback();
                            }));
}

void ShopSystem::requestGetShop(const std::string& shopId, Callback<void()> callback) {
  _service->requestGetShop(nameShop(shopId), true, onSuccess([this, shopId, callback](const Value& shop) {
                             if (ShopGroup* group = getShopGroupById(shopId)) group->sync(shop);
                             callback();
                             dispatch(Event(EVT_SHOP_REFRESH_SUCC, nameShop(shopId)));
                           }));
}

void ShopSystem::requestBuy(const std::string& shopId, const std::string& positionId, int64_t count,
                            Ref<ShopGoods> itemData, Callback<void(const Value&)> callback) {
  const Value bought = namePosition(shopId, positionId).set("itemData", itemData);
  _service->requestBuy(namePosition(shopId, positionId).set("count", count), true,
                       onSuccess([this, bought, callback](const Value& data) {
                         callback(data["rewards"]);
                         dispatch(Event(EVT_SHOP_BUY_REFRESH_SUCC, bought));
                       }));
}

void ShopSystem::requestMoneyBuy(const std::string& shopId, const std::string& positionId, int64_t count,
                                 Ref<ShopGoods> itemData) {
  if (!_payOffSystem->canPayOff()) return;
  const Value bought = namePosition(shopId, positionId).set("itemData", itemData);
  const auto onDelivered = whileAlive([this, bought](const Value& rewards) {
    const auto scene = getInjector()->getInstance<BaseSceneMediator>("activeScene");
    if (!scene || isBattleScene(scene->getViewName())) return;
    _payOffSystem->showDelivered(rewards);
    dispatch(Event(EVT_SHOP_TIMELIMIT_MONEYBUY_REFRESH_SUCC, bought));
  });
  _service->requestBuy(namePosition(shopId, positionId).set("count", count), true, _payOffSystem->thenPay(onDelivered));
}

void ShopSystem::requestRefresh(const std::string& shopId) {
  _service->requestRefresh(nameShop(shopId), true, onSuccess([this, shopId] {
                             noteOwnRefresh(shopId);
                             dispatch(Event(EVT_SHOP_REFRESH_SUCC, nameShop(shopId)));
                           }));
}

void ShopSystem::requestAutoSell(Callback<void()> callback) {
  _service->requestAutoSell(Service::placeholderParameters(), true, onSuccess([this, callback] {
                              ui::toast(*this, "SHOP_SELL_SUCCESS");
                              callback();
                            }));
}

void ShopSystem::requestWearSkin(const std::string& skinId, bool isWorn, Callback<void()> callback) {
  _service->requestWearSkin(Value::map({{"skinId", skinId}, {"isWorn", isWorn ? 1 : 0}}), true,
                            onSuccess([this, callback] {
                              dispatch(Event(EVT_USEHEROSkIN_SUCC));
                              callback();
                            }));
}
