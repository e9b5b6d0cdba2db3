#include "qel/gameplay/monthSignIn/controller/MonthSignInSystem.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/develop/controller/DevelopSystem.h"
#include "qel/gameplay/develop/model/Player.h"
#include "qel/gameplay/monthSignIn/MonthSignInEvents.h"
#include "qel/gameplay/monthSignIn/service/MonthSignInService.h"
#include "qel/gameplay/reset/ResetId.h"
#include "qel/rules/ResetUtils.h"

namespace {

constexpr int64_t kDayBeginsAfter = 5 * 3600;

int64_t signInTime() { return GameServerAgent::remoteTimestamp() - kDayBeginsAfter; }

}  // namespace

std::string MonthSignInSystem::getYear() const { return ResetUtils::getYear(signInTime()); }
std::string MonthSignInSystem::getMonth() const { return ResetUtils::getMonth(signInTime()); }

const Value& MonthSignInSystem::getDailyInfoList() const {
  // A year may have a month of its own; otherwise the months repeat.
  const Value& special = ConfigReader::getRecordById("MonthCheckIn", "MonthlySign" + getYear() + getMonth());
  return special ? special : ConfigReader::getRecordById("MonthCheckIn", "MonthlySign" + getMonth());
}

Value MonthSignInSystem::getRewardList() const {
  const auto all = getDailyInfoList()["dailyReward"].items();
  const auto days = static_cast<size_t>(ResetUtils::getTotalDayThisMonth(signInTime()));
  Value list = Value::list();
  if (all.size() >= days)
    for (const Value& reward : all.first(days)) list.add(reward);
  return list;
}

int MonthSignInSystem::getDoubleVipLevel(int day) const {
  const Value& month = getDailyInfoList();
  return month.has("MemberDouble") ? 0 : static_cast<int>(month["VIPDouble"][day - 1].asInt());
}

bool MonthSignInSystem::isMember() const { return _developSystem->getPlayer()->getMemberLevel() > 0; }

bool MonthSignInSystem::checkVipReward() const {
  const int level = getDoubleVipLevel(getCurSignInDay());
  return isDoubleOpen() && level != 0 && level <= _developSystem->getPlayer()->getVipLevel();
}

bool MonthSignInSystem::checkMemberReward() const {
  return isDoubleOpen() && isMember() && getDailyInfoList()["MemberDouble"][getCurSignInDay() - 1].asInt() == 1;
}

const Value& MonthSignInSystem::getAccRewardInfo() const {
  return ConfigReader::getConfigValue("CheckInRewardTotal")[_model->getAccRewardCount()];
}

bool MonthSignInSystem::canTakeAccReward() const {
  const Value& next = getAccRewardInfo();
  return !next.isNothing() && next["Days"].asInt() <= _model->getSignInSum();
}

void MonthSignInSystem::requestGetDailyReward() {
  _service->requestGetDailyReward(
      true, whileAlive([this](const Response& response) {
        if (response.isSuccess())
          dispatch(Event(EVT_MONTHSIGNIN_RECEIVE_REWARD_SUC, Value::map({{"rewards", response.data["rewards"]}})));
      }));
}

void MonthSignInSystem::requestGetAccReward(Callback<void(const Value&)> callback) {
  _service->requestGetAccReward(Value::map({{"days", getAccRewardInfo()["Days"]}}), true,
                                whileAlive([callback](const Response& response) {
                                  if (response.isSuccess()) callback(response.data["rewards"]);
                                }));
}

void MonthSignInSystem::requestEnterSignIn(Callback<void()> callback) {
  _service->requestEnterSignIn(true, whileAlive([callback](const Response& response) {
                                 if (response.isSuccess()) callback();
                               }));
}

void MonthSignInSystem::doReset(std::string_view resetId, const Value&, const Value&) {
  if (resetId == ResetId::kMonthSignIn) dispatch(Event(EVT_MONTHSIGNIN_RESET_DONE));
}

void MonthSignInSystem::syncDiff(std::string_view, const Value& data) { _model->synchronize(data); }
