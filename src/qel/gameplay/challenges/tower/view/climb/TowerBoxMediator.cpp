#include "qel/gameplay/challenges/tower/view/climb/TowerBoxMediator.h"

#include "engine/anim/Clip.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/tower/TowerEvents.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "qel/gameplay/challenges/tower/view/climb/TowerParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

void TowerBoxMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Tower_Box_Title", {{"floor", _towerSystem->getTowerModel()->getFloorIndex(getFloorId())}}));
  for (const int times : {1, 5})
    _buttons[times] =
        bindWidget<TowerPriceButton>("main.buy" + std::to_string(times), {times, [=, this] { onClickBuy(times); }});
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &TowerBoxMediator::refreshView);
  mapEventListener(EVT_TOWER_BUYBOX_SUCC, &TowerBoxMediator::onBought);
  refreshView();
}

std::string TowerBoxMediator::getFloorId() const { return _towerSystem->getTowerModel()->getCurFloorId(); }
int TowerBoxMediator::getBought() const { return _towerSystem->getTowerModel()->getBoxBuyRewardTime(); }
int TowerBoxMediator::getLeft() const { return TowerRules::getMostBoxes() - getBought(); }
void TowerBoxMediator::requestBoxes(int times) { _towerSystem->requestBuyBoxReward(getFloorId(), times); }

void TowerBoxMediator::refreshView() {
  setText("main.txt_left", Strings::get("Tower_Box_Left", {{"num", getLeft()}}));
  child("main.chest")->removeAllChildren();
  ui::addClip(child("main.chest"), getLeft() > 0 ? "jinxiangdhb_baoxiangkaiqi" : "jinxiangdhc_baoxiangkaiqi");
  for (const auto& [times, button] : _buttons)
    button->refresh(_towerSystem->getBoxPrice(times, getBought()), times <= getLeft(), _bagSystem->getDiamond());
}

void TowerBoxMediator::onClickBuy(int times) {
  if (getLeft() == 0) return ui::toast(*this, "Tower_Text25");
  if (times > getLeft()) return ui::toast(*this, "Tower_Box_TooFew", Value::map({{"num", times}}));
  const int64_t price = _towerSystem->getBoxPrice(times, getBought()).getDue();
  if (_bagSystem->checkCostEnough(CurrencyIdKind::kDiamond, price, Shortage::kTip)) requestBoxes(times);
}

void TowerBoxMediator::onBought(const Event& event) {
  _developSystem->showRewards(event.getData()["response"]["rewards"]);
}

void TowerBoxSmallMediator::enterWithData(const Value& data) {
  _floorId = data["data"]["floorId"].asText();
  TowerBoxMediator::enterWithData(data);
}

int TowerBoxSmallMediator::getBought() const {
  return _towerSystem->getTowerModel()->getOneKeyBuyBoxTimes()[_floorId].asInt32();
}

void TowerBoxSmallMediator::requestBoxes(int times) { _towerSystem->requestOneKeyBuyBox(_floorId, times); }
