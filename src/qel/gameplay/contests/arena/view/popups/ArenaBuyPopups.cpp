#include "qel/gameplay/contests/arena/view/popups/ArenaBuyPopups.h"

#include <cmath>

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/AmountWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/gameplay/contests/arena/ArenaEvents.h"
#include "qel/gameplay/contests/arena/controller/ArenaSystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/DevelopEvents.h"
#include "qel/utils/qelAudio.h"

void ArenaBuyPopup::enterWithData(const Value& data) {
  ArenaPopup::enterWithData(data);
  _data = data;
  bindFrame(Strings::get("ArenaBuyChallageTime_Text"), [this] {
    qelAudio::play("Se_Click_Close_2");
    close(Value::map({{"response", AlertResponse::kCancel}}));
  });
  mapEventListener(EVT_ARENA_BUYCHALLANGETIME, &ArenaBuyPopup::closeSilently);
  mapEventListener(EVT_RESET_WORKSHIP_DONE, &ArenaBuyPopup::closeSilently);
}

int64_t ArenaBuyPopup::getPrice(int64_t count) const {
  return _arenaSystem->getBuyChallengeCost(_data["time"].asInt(), count);
}

bool ArenaBuyPopup::canPay(int64_t count) {
  return usesTickets() || _bagSystem->checkCostEnough("IR_Diamond", getPrice(count), Shortage::kSource);
}

void ArenaBuyTimeTipMediator::enterWithData(const Value& data) {
  ArenaBuyPopup::enterWithData(data);
  const char* question = data["battle"].isOn() ? usesTickets() ? "Arena_ExchangeBattleTimes" : "Arena_BuyBattleTimes"
                         : usesTickets()       ? "Arena_ExchangeTimes"
                                               : "Arena_BuyTimes";
  setText("main.tip", Strings::get(question, {{"count", getPrice(1)}}));
  ui::putInto(child("main.icon"),
              IconFactory::createSimplePic(usesTickets() ? ArenaSystem::kTicketId : "IR_Diamond", 90));
  bindConfirm("Common_OK", [this] {
    if (canPay(1)) close(Value::map({{"response", AlertResponse::kOK}}));
  });
}

void ArenaBuyMultiTimesMediator::enterWithData(const Value& data) {
  ArenaBuyPopup::enterWithData(data);
  _most = std::max<int64_t>(
      1, usesTickets() ? _arenaSystem->getTicketCount() : ConfigReader::getConfigValue("Arena_BuyTimeMax").asInt(15));
  setText("main.tip", Strings::get(usesTickets() ? "Arena_Tips_RedeemMultiTimes" : "Arena_Tips_BuyMultiTimes"));
  ui::putInto(child("main.icon"),
              IconFactory::createSimplePic(usesTickets() ? ArenaSystem::kTicketId : "IR_Diamond", 44));
  _amount = bindWidget<AmountWidget>("main.amount",
                                     {.most = _most, .onChange = bind(&ArenaBuyMultiTimesMediator::onCountChanged)});
  child<Slider>("main.slider")->setChangeHandler(bind(&ArenaBuyMultiTimesMediator::onSlid));
  bindConfirm(usesTickets() ? "ActivityCommon_UI06" : "Arena_Buy", bind(&ArenaBuyMultiTimesMediator::onClickBuy));
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ArenaBuyMultiTimesMediator::showCost);
}

// The slider isn't set back to the whole number, so that its knob stays under the finger.
void ArenaBuyMultiTimesMediator::onSlid(float percent, bool) {
  _isSliding = true;
  _amount->setAmount(std::llround(percent * 0.01 * double(_most - 1)) + 1);
  _isSliding = false;
}

void ArenaBuyMultiTimesMediator::onCountChanged(int64_t count) {
  _count = count;
  if (!_isSliding) child<Slider>("main.slider")->setPercent(_most > 1 ? float(count - 1) * 100 / float(_most - 1) : 0);
  setText("main.count", Strings::get(usesTickets() ? "Arena_UI_RedeemMultiTimes" : "Arena_UI_BuyMultiTimes",
                                     {{"times", count}, {"total", _most}}));
  showCost();
}

void ArenaBuyMultiTimesMediator::showCost() {
  const int64_t cost = usesTickets() ? _count : getPrice(_count);
  setText("main.cost", std::to_string(cost));
  const bool isShort = !usesTickets() && cost > _bagSystem->getDiamond();
  child<Text>("main.cost")->setTextColor(isShort ? Color{255, 0, 0} : Color{35, 46, 63});
}

void ArenaBuyMultiTimesMediator::onClickBuy() {
  if (!canPay(_count)) return;
  qelAudio::play("Se_Click_Purchase_Ticket");
  close(Value::map({{"response", AlertResponse::kOK}, {"buyNum", _count}}));
}
