/*
 * Asks whether to pay for missing coupons and carries out the answer. `enterWithData` picks the
 * texts for the kind of tip from a table and works out the total price, which `onClickOk` later
 * checks against the player's gold or diamonds. If it is enough, the popup sends the draw for some
 * kinds and calls `funcSucc`, otherwise it calls `funcFail`. `_isOkPressed` links this with
 * `onDispose`, which reports `funcFail` for a popup that closes without an OK.
 */
#include "qel/gameplay/trade/recruit/view/popups/RecruitHeroTipMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/Ground.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "qel/gameplay/trade/recruit/controller/SignetDrawSystem.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"

namespace {

// What each kind of tip says, by the keys of texts, with its coupon and the setting (`refill`) that has the price of a
// missing one. If `coupon` is null, the event data name the coupon.
struct TopUpTip {
  RecruitTipType type;
  // A null `costLabel` leaves the cost text empty. `priceText` is used only if the player has some
  // coupons and the event sets no price of its own.
  const char *title, *ownedLabel, *coupon, *costLabel, *refill, *priceText;
};

constexpr TopUpTip kTopUpTips[] = {
    {RecruitTipType::kTenDiamond, "DrawCard_UI01", "DrawCard_UI02", "IM_DiamondDraw", "DrawCard_UI04",
     "DiamondDrawRefill", "DrawCard_UI03"},
    {RecruitTipType::kTLUDiamondTen, "DrawCard_UI01", "Draw_TLU_UI02", nullptr, "DrawCard_UI04", "DiamondDrawRefill",
     "DrawCard_UI03"},
    {RecruitTipType::kLimitedBuyDiamond, "Draw_TimeLimt_UI01", "Draw_TimeLimt_UI02", nullptr, nullptr,
     "DiamondDrawRefill", "DrawCard_UI03"},
    {RecruitTipType::kFiveGold, "DrawCard_UI06", "DrawCard_UI07", "IM_GoldDraw", "DrawCard_UI09", "GoldDrawRefill",
     "DrawCard_UI08"},
    {RecruitTipType::kEquipDrawRefill, "Draw_Equip_UI01", "Draw_Equip_UI02", nullptr, "Draw_Equip_UI04",
     "EquipDrawRefill", "Draw_Equip_UI03"},
};

}  // namespace

void RecruitHeroTipMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _type = static_cast<RecruitTipType>(data["tipType"].asInt32());
  // Stored before the first `close()` below, because `onDispose` takes `funcFail` from it.
  _eventData = data["eventData"];
  const TopUpTip* tip = std::ranges::find(kTopUpTips, _type, &TopUpTip::type);
  // A kind that isn't in the table has no texts to show. The popup closes unanswered, which counts
  // as a refusal.
  if (tip == std::end(kTopUpTips)) return close();
  if (BaseActivity* event = _activitySystem->getActivityById(_eventData["activityId"].text()))
    event->whenClosed(whileAlive([this] { close(); }));

  const int64_t owned = _eventData["haveItemCount"].asInt();
  // Without coupons there is nothing to top up: the title and the question are the general ones,
  // and the line with the owned coupons is hidden.
  bindFrame(Strings::get(owned > 0 ? tip->title : "Recruit_SpendTitle"));
  setText("main.owned.txt_label", Strings::get(tip->ownedLabel));
  ui::putInto(child("main.owned.icon"),
              IconFactory::createPic(Value::map({{"id", tip->coupon ? Value(tip->coupon) : _eventData["costId"]}})),
              0.5f);
  setText("main.owned.txt_count", std::to_string(owned));
  GameStyle::autoArrangeChildrenHorizontally(child("main.owned"), 6);
  child("main.owned")->setVisible(owned > 0);
  setText("main.txt_cost", tip->costLabel && owned > 0 ? Strings::get(tip->costLabel) : "");

  const Value& ownPrice = _eventData["timeLimitDrawRefill"];
  const int64_t missing = _eventData["needItemCount"].asInt();
  // The event's own price goes before the configured one. With 3 coupons missing at 250 each, the
  // total is 750.
  _totalPrice = missing * ownPrice.asInt(ConfigReader::getConfigValue(tip->refill)["amount"].asInt());
  // The total goes in under both names, so that a text can use `diamond` or `gold`, whichever it
  // contains.
  const Value words =
      Value::map({{"diamond", _totalPrice}, {"gold", _totalPrice}, {"num", missing}, {"fontName", DEFAULT_TTF_FONT}});
  // The order decides: having no coupons counts before the event's own price, and that before the
  // text of the kind.
  const char* question = owned == 0 ? "Recruit_Spend" : ownPrice ? "DrawCard_UI03" : tip->priceText;
  ui::writeInto(child("main.tips"), Strings::get(question, words), 22, kPaperInk);

  // The tick only changes the flag and the picture. It takes effect in `onClickOk`, so ticking and
  // then closing the popup changes nothing.
  ui::onTap(*this, child("main.tick"),
            [this] { RecruitLook::showChecked(child("main.tick"), _isTicked = !_isTicked); });
  bindWidget<TwoLevelViceButton>(
      "main.btn_send",
      {.text = Strings::get("Common_OK"), .onClick = bind(&RecruitHeroTipMediator::onClickOk), .mustBeMeant = true});
}

void RecruitHeroTipMediator::onClickOk() {
  // `exchange` lets just the first press through, so a double tap can't send two draws. It also
  // tells `onDispose` that the answer is given here.
  if (isClosing() || std::exchange(_isOkPressed, true)) return;
  // This comes before the check of the price, so the choice is kept even if the player can't pay.
  if (_isTicked) stopThisKind();
  // Only the tip for gold draws checks gold. All other kinds are paid in diamonds, and a shortage
  // is handled in a different way for each currency.
  const bool canPay = _type == RecruitTipType::kFiveGold
                          ? _bagSystem->checkCostEnough(CurrencyIdKind::kGold, _totalPrice, Shortage::kTip)
                          : _bagSystem->checkCostEnough(CurrencyIdKind::kDiamond, _totalPrice, Shortage::kSource);
  if (canPay) sendDraw();
  // `funcSucc` means that the player agreed and can pay. It doesn't wait for the result of a draw
  // that `sendDraw` has just requested.
  _eventData[canPay ? "funcSucc" : "funcFail"].asFunction()({});
  close();
}

void RecruitHeroTipMediator::stopThisKind() {
  switch (_type) {
    case RecruitTipType::kFiveGold: return _recruitSystem->setNoTipGold(true);
    case RecruitTipType::kEquipDrawRefill: return _recruitSystem->setNoTipRefill(true);
    case RecruitTipType::kLimitedBuyDiamond: return _recruitSystem->setNoTipLimit(true);
    // Both kinds of ten draws for diamonds end here and share one setting, so silencing one
    // silences the other.
    default: return _recruitSystem->setNoTip(true);
  }
}

// Sends the draw for gold, equipment and signets. For other kinds, `funcSucc` does.
void RecruitHeroTipMediator::sendDraw() {
  // The popup closes right after the request, so the callback carries its own copy of `func` and
  // doesn't touch `this`.
  if (_type == RecruitTipType::kFiveGold)
    _recruitSystem->requestRecruit(_eventData["recruitPoolId"].text(), false,
                                   [func = _eventData["func"].asFunction()] { func({}); });
  if (_type != RecruitTipType::kEquipDrawRefill) return;
  const std::string_view poolId = _eventData["recruitPoolId"].text();
  // Signet pools use the same kind of tip as equipment, so the pool's type decides which system
  // gets the request.
  if (_recruitSystem->getPool(poolId).getType() == RecruitPoolType::kSignet)
    _recruitSystem->getSignetDrawSystem()->requestSignetDraw(poolId);
  else
    _recruitSystem->requestRecruit(poolId, false, {}, _eventData["goOn"].isOn());
}

void RecruitHeroTipMediator::onDispose() {
  // Covers each way of closing without an OK, including the end of the event. After an OK,
  // `onClickOk` has made its call already, and a second one would break the rule that exactly one
  // is called.
  if (!_isOkPressed) _eventData["funcFail"].asFunction()({});
  QelPopupViewMediator::onDispose();
}
