#include "qel/gameplay/events/monthSignIn/controller/MonthSignInSystem.h"

#include "foundation/TimeUtil.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/events/monthSignIn/MonthSignInEvents.h"
#include "qel/gameplay/events/monthSignIn/service/MonthSignInService.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/gameplay/trade/recharge/controller/Membership.h"
#include "qel/rules/ResetUtils.h"
#include "vosk/Injector.h"

namespace {

int64_t signInTime() { return ResetUtils::toPlayerDay(GameServerAgent::remoteTimestamp()); }

}  // namespace

void MonthSignInSystem::userInject() {
  getInjector()->getInstance<SystemKeeper>()->registerNumber(
      "SIGNIN", [model = _model]() -> int64_t { return model->getSignInSum(); });
}

std::string MonthSignInSystem::getYear() const { return ResetUtils::getYear(signInTime()); }
std::string MonthSignInSystem::getMonth() const { return ResetUtils::getMonth(signInTime()); }

const Value& MonthSignInSystem::getDailyInfoList() const {
  return SignInRules::getMonth(GameServerAgent::remoteTimestamp());
}

Value MonthSignInSystem::getRewardList() const {
  const auto all = getDailyInfoList()["dailyReward"].items();
  const auto days = static_cast<size_t>(ResetUtils::getTotalDayThisMonth(signInTime()));
  Value list = Value::list();
  if (all.size() >= days)
    for (const Value& reward : all.first(days)) list.add(reward);
  return list;
}

int MonthSignInSystem::getFirstDay() const {
  const DateTime first =
                     TimeUtil::remoteDate(ResetUtils::toPlayerDay(_developSystem->getPlayer()->getCreateTime() / 1000)),
                 today = TimeUtil::remoteDate(signInTime());
  return first.year == today.year && first.month == today.month ? first.day : 1;
}

int MonthSignInSystem::getDoubleVipLevel(int day) const {
  return SignInRules::getDoubleVipLevel(getDailyInfoList(), day);
}

bool MonthSignInSystem::isMember() const { return _membership->getMember().getIsMember(); }

bool MonthSignInSystem::checkVipReward() const {
  const int vipLevel = _developSystem->getPlayer()->getVipLevel();
  return isDoubleOpen() && SignInRules::doublesForVip(getDailyInfoList(), getCurSignInDay(), vipLevel);
}

bool MonthSignInSystem::checkMemberReward() const {
  return isDoubleOpen() && isMember() && SignInRules::doublesForMember(getDailyInfoList(), getCurSignInDay());
}

const Value& MonthSignInSystem::getAccRewardInfo() const {
  return SignInRules::getNextAccReward(_model->getAccRewardCount());
}

bool MonthSignInSystem::canTakeAccReward() const {
  const Value& next = getAccRewardInfo();
  return !next.isNothing() && next["Days"].asInt() <= _model->getSignInSum();
}

void MonthSignInSystem::requestGetDailyReward() {
  _service->requestGetDailyReward(
      true, onSuccess([this](const Value& data) {
        dispatch(Event(EVT_MONTHSIGNIN_RECEIVE_REWARD_SUC, Value::map({{"rewards", data["rewards"]}})));
      }));
}

void MonthSignInSystem::requestGetAccReward(Callback<void(const Value&)> callback) {
  const Value params = Value::map({{"days", getAccRewardInfo()["Days"]}});
  _service->requestGetAccReward(params, true, onSuccess([callback](const Value& data) { callback(data["rewards"]); }));
}

void MonthSignInSystem::requestEnterSignIn(Callback<void()> callback) {
  _service->requestEnterSignIn(true, onSuccess(callback));
}

void MonthSignInSystem::doReset(std::string_view resetId, const Value&, const Value&) {
  if (resetId == ResetId::kMonthSignIn) dispatch(Event(EVT_MONTHSIGNIN_RESET_DONE));
}

void MonthSignInSystem::syncDiff(std::string_view, const Value& data) { _model->synchronize(data); }
