#include "qel/gameplay/trade/recharge/view/tabs/RechargeMemberMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/tips/Hint.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/eventPoint/view/EventPointLayer.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "qel/gameplay/trade/recharge/RechargeEvents.h"
#include "qel/gameplay/trade/recharge/controller/Membership.h"
#include "qel/gameplay/trade/recharge/offers/FundActivity.h"
#include "qel/gameplay/trade/recharge/view/RechargeLook.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/toast/ToastEvent.h"

void RechargeMemberMediator::setupView(RechargeMainMediator* host, const Value& data) {
  RechargeTab::setupView(host, data);
  _member = &_membership->getMember();
  mapEventListener(EVT_PURCHASE_MEMBER_SUCC, &RechargeMemberMediator::onPurchased);
  mapEventListener(EVT_MEMBER_GETREWARD_SUCC, &RechargeMemberMediator::onClaimed);
  static constexpr ButtonHandler<RechargeMemberMediator> kBtnHandlers[] = {
      {"btn_rules", &RechargeMemberMediator::onTouchRules}};
  mapButtonHandlers(kBtnHandlers);
  RechargeLook::onTap(*this, child("btn_buy"), [this] { onClickBuy(); });
  RechargeLook::onTap(*this, child("gift.btn"), [this] { onClickClaim(); });
  RedPoint::addTo(child("gift.btn"),
                  whileAlive([this] { return _member->getRewardStatus() == PrivilegeRewardStatus::kCanGet; }));

  RechargeLook::showPortrait(child("stage.hero"), "Model_H006");
  setText("btn_buy.newprice", PayOffSystem::formatPrice(_member->getMemberPrice()));
  setText("btn_buy.oldprice", PayOffSystem::formatPrice(_member->getMemberPrice() * 2));
  setText("rules.txt",
          Strings::get("Member_UI9") + "\n" + Strings::get("Member_UI10") + "\n" + Strings::get("Member_UI11"));
  fillRewardRow(*this, child("gift.rewards"),
                RechargeLook::getContent(ConfigReader::getConfigValue("MemberDailyReward")));
  for (const Value& privilege : _member->getMemberPrivilegeList().items()) addRow(privilege);
  GameStyle::runListViewOffHeightAction(child<ListView>("rows"));
  bindWidget<EventPointLayer>("eggs", {.ids = EventPointLayer::getEggsOf("RechargeMemberViewEggs")});
  getView()->schedule(whileAlive([this](float) { refreshView(); }), 1);
  ui::addClip(child("btn_buy"), "btn_chengweihuiyuan");
  ui::addClip(child("is_member"), "memberLoop_chengweihuiyuan");
  RechargeLook::addEntrance(getView(), "enter_chengweihuiyuan",
                            {{"role", child("stage.hero")},
                             {"node", child("rows")},
                             {"gift", child("gift")},
                             {"left", child("time")},
                             {"left", child("btn_buy")},
                             {"left", child("is_member")}})
      ->playFrom(1);
}

void RechargeMemberMediator::addRow(const Value& privilege) {
  const Ref<Node> row = ui::copyOf(child("clone_row"), "row");
  child<ListView>("rows")->pushItem(row);
  row->setText("txt_desc", Strings::get(privilege["desc"].text()));
  if (privilege.has("icon")) row->child<Image>("mark")->setPicture(privilege["icon"].text());
  if (privilege["type"].text() == PrivilegeType::kFrame)
    RechargeLook::onTap(*this, row.get(), [this, privilege] { showFramePopup(privilege); });
  RechargeLook::onTap(*this, row->child("btn_goto"),
                      [this, privilege] { openUrl(*this, privilege["special"]["url"].text()); });
}

std::string RechargeMemberMediator::describeTimeLeft(int64_t seconds) {
  auto unit = [](const char* key, const char* name, int64_t count) { return Strings::get(key, {{name, count}}); };
  if (seconds > 3 * 86400)
    return unit("Mail_Time_1", "day", seconds / 86400) + unit("Mail_Time_2", "hour", seconds % 86400 / 3600);
  if (seconds > 3600)
    return unit("Mail_Time_2", "hour", seconds / 3600) + unit("Mail_Time_3", "min", seconds % 3600 / 60);
  return unit("Mail_Time_3", "min", seconds / 60) + unit("Mail_Time_4", "sec", seconds % 60);
}

void RechargeMemberMediator::refreshView() {
  child("time")->setVisible(_member->getMsLeft() > 0);
  setText("time.txt", Strings::get("Member_TimeLeft", {{"time", describeTimeLeft(_member->getMsLeft() / 1000)}}));
  child("btn_buy")->setVisible(_member->isBuyingOffered());
  child("is_member")->setVisible(!_member->isBuyingOffered());
  setText("btn_buy.desclabel", Strings::get(_member->getIsMember() ? "Member_UI8" : "Member_UI7"));

  const PrivilegeRewardStatus status = _member->getRewardStatus();
  child("gift.done")->setVisible(status == PrivilegeRewardStatus::kHasGot);
  child("gift.btn")->setVisible(status != PrivilegeRewardStatus::kHasGot);
  child("gift.btn")->setGray(status != PrivilegeRewardStatus::kCanGet);
  size_t index = 0;
  for (const Ref<Node>& row : child<ListView>("rows")->getItems())
    refreshRow(row.get(), _member->getMemberPrivilegeList()[index++]);
}

void RechargeMemberMediator::refreshRow(Node* row, const Value& privilege) {
  const bool isActive = _member->getRewardStatus() != PrivilegeRewardStatus::kCannotGet;
  const auto* fund = _activitySystem->getActivityByType<FundActivity>(privilege["special"]["activityType"].text());
  const bool leadsOn = isActive && fund && !fund->getIsPurchased();
  row->child("btn_goto")->setVisible(leadsOn);
  row->child("state")->setVisible(!leadsOn);
  row->child<Image>("state")->setPicture(isActive ? "img_yijihuo.png" : "img_weigoumai.png");
}

void RechargeMemberMediator::onClickBuy() {
  if (!_member->isBuyingOffered()) return void(dispatch(ShowTipEvent(Strings::get("Member_UI21"))));
  _isMemberBefore = _member->getIsMember();
  _membership->requestPurchaseMember(_member->getType(), _member->getConfigId());
}

void RechargeMemberMediator::onClickClaim() {
  if (_member->getRewardStatus() != PrivilegeRewardStatus::kCanGet)
    return void(dispatch(ShowTipEvent(Strings::get("Member_Tips2"))));
  _membership->requestGetPrivilegeReward(_member->getType());
}

void RechargeMemberMediator::showFramePopup(const Value& privilege) {
  _isMemberBefore = _member->getIsMember();
  dispatch(PopupEvent("rechargeMemberPopView", Value::map({{"type", _member->getType()},
                                                           {"title", Strings::get("Member_UI14")},
                                                           {"tips", privilege["tips"]},
                                                           {"frameId", ConfigReader::getConfigValue("MemberFrameId")},
                                                           {"hasBuyTimes", _member->isBuyingOffered()},
                                                           {"isMember", _isMemberBefore},
                                                           {"bizId", _member->getConfigId()}})));
}

void RechargeMemberMediator::onTouchRules(Node*, TouchEventType type) { Hint::showWhileHeld(*child("rules"), type); }

void RechargeMemberMediator::onPurchased() {
  dispatch(ViewEvent(EVT_SHOW_POPUP, "BecomeMemeberView", {}, Value::map({{"isNew", !_isMemberBefore}})));
}

void RechargeMemberMediator::onClaimed(const Event& event) {
  RechargeLook::showRewards(*this, event.getData()["data"]);
}
