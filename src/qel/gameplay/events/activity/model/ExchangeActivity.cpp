#include "qel/gameplay/events/activity/model/ExchangeActivity.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"

void ExchangeActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  if (!data.has("exchangeList")) return;
  _entries.clear();
  for (const auto& [id, entry] : data["exchangeList"].entries())
    if (const Value& config = ConfigReader::getRecordById("ActivityExchange", id))
      _entries.push_back({id, config, entry["amount"].asInt(), entry["isReminding"].isOn()});
}

std::vector<ActivityExchange> ExchangeActivity::getSortExchangeList() const {
  std::vector<ActivityExchange> sorted = _entries;
  std::ranges::stable_sort(sorted, {}, [](const ActivityExchange& entry) {
    return std::pair(entry.amount <= 0, entry.config["OrderNum"].asInt());
  });
  return sorted;
}

const ActivityExchange* ExchangeActivity::getExchangeDataById(std::string_view exchangeId) const {
  const auto found = std::ranges::find(_entries, exchangeId, &ActivityExchange::id);
  return found == _entries.end() ? nullptr : &*found;
}

int64_t ExchangeActivity::getAffordable(const ActivityExchange& entry) const {
  int64_t times = isUnlocked(entry) ? entry.amount : 0;
  for (const Value& cost : entry.config["Cost"].items())
    if (const int64_t price = cost["amount"].asInt(); price > 0)
      times = std::min(times, _bagSystem->getItemCount(cost["code"].text()) / price);
  return times;
}

bool ExchangeActivity::hasRedPoint() const {
  return std::ranges::any_of(_entries,
                             [this](const auto& entry) { return entry.isReminding && getAffordable(entry) > 0; });
}
