#include "qel/gameplay/events/monthSignIn/view/MonthSignInMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/monthSignIn/MonthSignInEvents.h"
#include "qel/gameplay/events/monthSignIn/controller/MonthSignInSystem.h"
#include "qel/gameplay/player/develop/DevelopEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/ResultCode.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr int kColumns = 7;
constexpr Size kCell{104, 90};
constexpr float kGap = 4, kPastDayOpacity = 150;

}  // namespace

void MonthSignInMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &MonthSignInMediator::refresh);
  mapEventListener(EVT_MONTHSIGNIN_RECEIVE_REWARD_SUC, &MonthSignInMediator::onRewarded);
  mapEventListener(EVT_MONTHSIGNIN_RESET_DONE, &MonthSignInMediator::askForToday);
}

void MonthSignInMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("SignIn_Title"),
                                             .currencyInfo = {"IR_Gold", "IR_Diamond"},
                                             .onBack = [this] { dismiss(); }});
  bindWidget<ThreeLevelMainButton>(
      "acc.btn_take", {.text = Strings::get("SignIn_Take"), .onClick = bind(&MonthSignInMediator::onClickAccReward)});
  bindWidget<ThreeLevelViceButton>(
      "btn_share", {.text = Strings::get("SignIn_Share"), .onClick = bind(&MonthSignInMediator::onClickShare)});
  refresh();
  askForToday();
}

void MonthSignInMediator::refresh() {
  showHero();
  setText("txt_month", Strings::get("SignIn_Month", {{"month", Strings::get("Month_" + _signInSystem->getMonth())},
                                                     {"days", _signInSystem->getMonthSignModel().getSignInSum()}}));
  Node *days = child("days"), *model = child("clone_day");
  days->removeAllChildren();
  const Value rewards = _signInSystem->getRewardList();
  for (int i = 0; i < static_cast<int>(rewards.size()); ++i) {
    Ref<Node> cell = ui::copyOf(model, std::to_string(i + 1));
    const float row = static_cast<float>(i / kColumns), column = static_cast<float>(i % kColumns);
    cell->setPosition(column * (kCell.width + kGap), days->getHeight() - kCell.height - row * (kCell.height + kGap));
    days->addChild(cell);
    showDay(cell.get(), i + 1, rewards[i]);
  }
  showNextAccReward();
}

// Each month has its own hero, so the figure changes with the month.
void MonthSignInMediator::showHero() {
  const std::string id = _signInSystem->getPortraitId();
  if (std::exchange(_heroId, id) == id) return;
  child("hero")->removeAllChildren();
  if (Ref<RoleFigure> hero = RoleFactory::createRoleBehavioralAnim(id)) child("hero")->addChild(hero);
}

void MonthSignInMediator::showDay(Node* cell, int day, const Value& reward) {
  cell->setText("txt_day", std::to_string(day));
  if (day < _signInSystem->getFirstDay()) {
    for (const char* part : {"img_tick", "img_today", "double"}) cell->child(part)->setVisible(false);
    return cell->setOpacity(kPastDayOpacity);
  }
  const auto status = _signInSystem->getMonthSignModel().getStatus(day);
  const bool isToday = day == _signInSystem->getCurSignInDay();
  const bool isTaken = status && *status != SignInStatus::kOpen;
  Ref<IconWidget> icon = IconFactory::createRewardIcon(reward);
  icon->setScale(0.7f);
  cell->child("icon")->addChild(icon);
  cell->child("img_tick")->setVisible(isTaken);
  cell->child("img_today")->setVisible(isToday && _signInSystem->canSignIn());
  cell->setGray(status && !isTaken && !isToday);
  icon->setOpacity(status && !isToday ? kPastDayOpacity : 255);
  const int vip = _signInSystem->getDoubleVipLevel(day);
  const bool isMembersDay = SignInRules::doublesForMember(_signInSystem->getDailyInfoList(), day);
  cell->child("double")->setVisible(vip > 0 || isMembersDay);
  cell->setText("double.txt_vip", Strings::get(isMembersDay ? "SignIn_MemberDouble" : "SignIn_Double", {{"vip", vip}}));
  if (isToday)
    ui::onTap(*this, cell, [=, this] { onClickDay(day); });
  else
    IconFactory::bindTouchHander(icon.get(), this, reward);
}

void MonthSignInMediator::showNextAccReward() {
  const Value& next = _signInSystem->getAccRewardInfo();
  child("acc")->setVisible(!next.isNothing());
  if (next.isNothing()) return;
  Node* place = child("acc.icon");
  place->removeAllChildren();
  Ref<IconWidget> icon = IconFactory::createRewardIcon(next["Reward"][0]);
  place->addChild(icon);
  IconFactory::bindTouchHander(icon.get(), this, next["Reward"][0]);
  setText("acc.txt_days", Strings::get("SignIn_AccDays", {{"signed", _signInSystem->getMonthSignModel().getSignInSum()},
                                                          {"needed", next["Days"]}}));
  child("acc.btn_take")->setGray(!_signInSystem->canTakeAccReward());
}

void MonthSignInMediator::onClickDay(int day) {
  if (_signInSystem->canSignIn()) return _signInSystem->requestGetDailyReward();
  const auto status = _signInSystem->getMonthSignModel().getStatus(day);
  if (status == SignInStatus::kDoubleOpen && _signInSystem->getDoubleVipLevel(day) > 0)
    dispatch(PopupEvent("MonthSignInRecTipsView", Value::map({{"reward", _signInSystem->getRewardList()[day - 1]},
                                                              {"vip", _signInSystem->getDoubleVipLevel(day)}})));
  else if (status == SignInStatus::kDoubleOpen)
    dispatch(ShowTipEvent(Strings::get("SignIn_MembersOnly")));
}

void MonthSignInMediator::onClickAccReward() {
  if (!_signInSystem->canTakeAccReward()) {
    dispatch(ShowTipEvent(Strings::find(GS_NOT_DONE)));
    return;
  }
  _signInSystem->requestGetAccReward(
      whileAlive([this](const Value& rewards) { _developSystem->showRewards(rewards); }));
}

void MonthSignInMediator::onClickShare() {
  dispatch(
      PopupEvent("MonthSignInShareView", Value::map({{"day", _signInSystem->getMonthSignModel().getSignInSum()}})));
}

void MonthSignInMediator::onRewarded(const Event& event) { _developSystem->showRewards(event.getData()["rewards"]); }

void MonthSignInMediator::askForToday() { _signInSystem->requestEnterSignIn(bind(&MonthSignInMediator::refresh)); }
