/*
 * Sells the output of a configured number of hours for diamonds. On entry it builds the frame and
 * buttons, then fills in the goods and the price. The base class asks getOffer() for the price and
 * limits, both for display and when the player taps "buy". A purchase only sends a request from
 * here; the popup closes when the success event arrives.
 */
#include "qel/gameplay/campaign/stage/adventure/popups/AdventureFastRewardPopupMediator.h"

#include "engine/nodes/RichText.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureSystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

void AdventureFastRewardPopupMediator::enterWithData(const Value& data) {
  using Self = AdventureFastRewardPopupMediator;
  AdventurePurchaseMediator::enterWithData(data);
  mapEventListener(EVT_ADVENTURE_FASTREWARD_SUESS, &Self::onBought);
  qelAudio::play("Se_Pop_Small");
  const auto cancel = [this] { onClickClose(); };
  bindWidget<PopupNormalWidget>("main.FileNode_bg", {.title = Strings::get("Adventure_Title"), .onClose = cancel});
  bindWidget<TwoLevelMainButton>("main.FileNode_buy",
                                 {.text = Strings::get("Adventure_Buy"), .onClick = bind(&Self::onClickBuy)});
  bindWidget<TwoLevelViceButton>("main.FileNode_cancle", {.text = Strings::get("Common_Cancel"), .onClick = cancel});
  showGoods();
  updateBuyTimes();
}

// Counts are read anew on each call, so a tap is judged by the current state and not by what was
// last drawn.
AdventurePurchaseMediator::Offer AdventureFastRewardPopupMediator::getOffer() const {
  return makeOffer(TimeRecordType::kFastReward, "Adventure_FastRewardPrice", _bagSystem->getFastAwardTimes(),
                   _bagSystem->getFastAwardTimesMax());
}

void AdventureFastRewardPopupMediator::updateBuyTimes() {
  showOffer("main.Panel_cost.Text_times");
  // A used-up limit alone isn't enough for gray, since a higher VIP level may still allow more
  // purchases.
  if (getOffer().isAtCeiling() && _bagSystem->isMaxVip()) child("main.FileNode_buy")->setGray(true);
}

void AdventureFastRewardPopupMediator::showGoods() {
  const int64_t hours = ConfigReader::getConfigValue("Adventure_FastRewardHours").asInt();
  GameStyle::autoWrapRichText(
      child("main.panel_desc"),
      GameStyle::createRichText(Strings::get("Adventure_Tips6", {{"hours", hours}}), 0, 22, Color::hex(0x232e3f)));
  // The stage's output is multiplied over these hours, starting from an empty list, and
  // listWholeThings turns the sum into the rewards shown.
  fillRewardRow(*this, child("main.rewards"),
                AdventureRules::listWholeThings(AdventureRules::addProduce({}, _adventureSystem->getStage().getOutput(),
                                                                           hours * AdventureRules::kHour)));
  child("main.txt_nothing")->setVisible(_adventureSystem->getStage().getOutput().empty());
}

void AdventureFastRewardPopupMediator::onClickBuy() {
  qelAudio::play("Se_Click_Common_1");
  // This test must come before canBuy(), which would answer a used-up limit with the offer to
  // recharge, though no VIP level could raise it.
  if (getOffer().isAtCeiling())
    return void(dispatch(ShowTipEvent(Strings::get("Adventure_Text6"), {.duration = 0.35f})));
  if (canBuy()) _adventureSystem->requestFastRewardData();
}
