#include "qel/gameplay/events/activity/rewards/gifts/ActivityFestivalWish.h"

#include "foundation/TimeUtil.h"

void ActivityFestivalWish::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  _chooseIndex = data["chooseIndex"].asInt32(_chooseIndex);
  if (data.has("receiveStatus")) _receiveStatus = static_cast<WishActStatus>(data["receiveStatus"].asInt32());
}

int64_t ActivityFestivalWish::getClaimTime() const {
  constexpr std::string_view kDigits = "0123456789";
  const std::string_view text = getActivityReceiveRewardTime().text();
  DateTime date;
  size_t end = 0;
  for (int* part : {&date.year, &date.month, &date.day, &date.hour, &date.min, &date.sec}) {
    const size_t begin = text.find_first_of(kDigits, end);
    if (begin == text.npos) return 0;
    end = text.find_first_not_of(kDigits, begin);
    *part = Value(text.substr(begin, end - begin)).asInt32();
  }
  return TimeUtil::localTime(date);
}
