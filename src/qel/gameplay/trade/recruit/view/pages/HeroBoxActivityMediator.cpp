#include "qel/gameplay/trade/recruit/view/pages/HeroBoxActivityMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/develop/DevelopEvents.h"
#include "qel/gameplay/trade/recharge/controller/RechargeAndVipSystem.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "qel/gameplay/trade/recruit/view/parts/DrawButtonsWidget.h"
#include "qel/gameplay/trade/recruit/view/parts/LimitUpHeroWidget.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"
#include "qel/gameplay/trade/recruit/view/popups/RecruitHeroPreviewMediator.h"
#include "vosk/Injector.h"

bool HeroBoxActivityMediator::build(const std::string& activityId) {
  _activity = Ref<HeroBoxActivity>(_activitySystem->getActivityById<HeroBoxActivity>(activityId));
  if (!_activity) return false;
  RecruitPool *single = _activity->getRecruitPoolByIndex(1), *several = _activity->getRecruitPoolByIndex(2);
  bindTopBar({"IR_Diamond", "IR_Gold", std::string(_activity->getCouponId())});
  bindWidget<LimitUpHeroWidget>("main.heroes")->setupView(_activity->getShowHero());
  setText("bottom.txt_desc", single->getRareDesc());
  bindWidget<DrawButtonsWidget>("bottom.draw", {.pools = {single, several},
                                                .onDraw = bind(&HeroBoxActivityMediator::doRecruit),
                                                .isLocked = [this] { return !_activity->isVipEnough(); }});
  ui::onTap(
      *this, child("bottom.btn_preview"), [this, single] { showDrawPreview(*this, *single, _activity->getProShow()); },
      "Se_Click_Common_1");
  mapEventListener(EVT_ACTIVITY_DOACTIVITY_SUCC, &HeroBoxActivityMediator::onActivityDone);
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &HeroBoxActivityMediator::refreshLock);
  refreshLock();
  startCountdown("main.txt_time", _activity->getId());
  return true;
}

void HeroBoxActivityMediator::refreshLock() {
  child("bottom.lock")->setVisible(!_activity->isVipEnough());
  setText("bottom.lock.txt", Strings::get("HeroBox_NeedsVip", {{"vip", _activity->getVipCondition()}}));
}

RecruitPool* HeroBoxActivityMediator::findDrawnPool(const Value& result) const {
  return _activitySystem->isActivityOver(_activity->getId())
             ? nullptr
             : _activity->getRecruitPoolByIndex(result["drawCardType"].asInt() + 1);
}

void HeroBoxActivityMediator::doRecruit(RecruitPool& pool) {
  if (!_activity->isVipEnough()) {
    getInjector()->getInstance<RechargeAndVipSystem>()->tryEnter({});
    return;
  }
  const Value costs = pool.getToppedUpCosts();
  const bool asks = RecruitLook::spendsDiamonds(pool, costs) && !_recruitSystem->getNoTipLimit();
  if (!asks && !RecruitLook::canPay(*this, costs)) return;
  setTouchVisible(true);
  const auto send = whileAlive([this, &pool] { requestEventDraw(*_activity, pool); });
  if (!asks) return requestEventDraw(*_activity, pool);
  _recruitSystem->tryOpenTip(RecruitTipType::kLimitedBuyDiamond,
                             RecruitLook::makeTipData(pool, send, whileAlive([this] { setTouchVisible(false); })));
}

void HeroBoxActivityMediator::onActivityDone(const Event& event) {
  if (isOwnDraw(event, *_activity)) showEventDraw(event);
}
