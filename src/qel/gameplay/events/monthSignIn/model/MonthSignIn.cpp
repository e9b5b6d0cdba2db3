#include "qel/gameplay/events/monthSignIn/model/MonthSignIn.h"

namespace {

std::vector<SignInStatus> readSignInDays(const Value& record) {
  std::vector<SignInStatus> days;
  for (size_t day = 1; day <= record.size(); ++day) {
    const int number = record[std::to_string(day)].asInt32(-1);
    days.push_back(number == 0 ? SignInStatus::kOpen : number == 1 ? SignInStatus::kDoubleOpen : SignInStatus::kDone);
  }
  return days;
}

}  // namespace

void MonthSignIn::synchronize(const Value& data) {
  if (data.has("record")) _days = readSignInDays(data["record"]);
  if (data.has("accReward")) _accRewardCount = static_cast<int>(data["accReward"].size());
  _signInSum = data["signInSum"].asInt32(_signInSum);
}

std::optional<SignInStatus> MonthSignIn::getStatus(int day) const {
  if (day < 1 || day > getToday()) return {};
  return _days[day - 1];
}
