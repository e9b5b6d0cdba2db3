#include "qel/gameplay/trade/shop/mintage/MintageShopBuyMediator.h"

#include <algorithm>

#include "engine/stage/Aim.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"

void MintageShopBuyMediator::enterWithData(const Value& data) {
  BaseShopBuyMediator::enterWithData(data);
  _activity = Ref<MintageActivity>(_activitySystem->getActivityById<MintageActivity>(data["activityId"].text()));
  _goods = Ref<MintageGoods>(data["goodsData"].asObject<MintageGoods>());
  if (!_activity || !_goods) return close();
  _activity->whenClosed(whileAlive([this] { close(); }));
  mapEventListener(EVT_ACTIVITY_DOACTIVITY_SUCC, &MintageShopBuyMediator::onActivityDone);
  mapEventListener(EVT_MINTAGESHOP_REFRESH, &MintageShopBuyMediator::onShopRefresh);
  setUi(_goods->getReward(), _goods->getCostItem(), _goods->getPrice());
}

// Returns 0 if the new batch no longer has the goods.
int64_t MintageShopBuyMediator::getMost() const {
  if (!_activity->getShopGoodsDataById(_goods->getId())) return 0;
  if (_goods->getLimit() == MintageRules::kNoLimit) return MintageRules::kMostAtOnce;
  return std::min(MintageRules::kMostAtOnce, _goods->getLimit() - _goods->getBuyTimes());
}

void MintageShopBuyMediator::refreshView() {
  if (getMost() <= 0) return close();
  BaseShopBuyMediator::refreshView();
}

void MintageShopBuyMediator::buy() {
  if (!checkTotal(Shortage::kTip)) return;
  _activitySystem->requestDoActivity(
      _activity->getId(),
      Value::map({{"doActivityType", MintageRules::kBuyGoods}, {"goodsId", _goods->getId()}, {"amount", getCount()}}));
}

void MintageShopBuyMediator::onActivityDone(const Event& event) {
  if (event.getData()["param"]["doActivityType"] != MintageRules::kBuyGoods) return;
  Aim::endRow();  // nobody buys twice by a double click
  startOver();
}
