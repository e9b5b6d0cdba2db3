#include "qel/gameplay/monthSignIn/model/MonthSignIn.h"

void MonthSignIn::synchronize(const Value& data) {
  if (data.has("record")) _record = data["record"];
  if (data.has("accReward")) _accReward = data["accReward"];
  _signInSum = static_cast<int>(data["signInSum"].asInt(_signInSum));
}

std::optional<SignInStatus> MonthSignIn::getStatus(int day) const {
  const Value& status = _record[std::to_string(day)];
  if (status.isNothing()) return {};
  const int64_t number = status.asInt();
  return number == 0 ? SignInStatus::kOpen : number == 1 ? SignInStatus::kDoubleOpen : SignInStatus::kDone;
}
