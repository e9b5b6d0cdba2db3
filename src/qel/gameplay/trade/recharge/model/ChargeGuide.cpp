/*
 * Keeps the guide entries that the server has named and filters them for display. Entries are
 * added or get a new status, but are never removed, so `_guideList` also holds those that aren't
 * shown.
 */
#include "qel/gameplay/trade/recharge/model/ChargeGuide.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"

std::optional<ChargeGuide::Entry> ChargeGuide::createOneGuide(std::string_view id, ChargeGuideStatus status) {
  const Value& config = ConfigReader::getRecordById("ChargeGuide", id);
  if (!config) return {};
  return Entry{config, config["Order"].asInt32(), status};
}

void ChargeGuide::synchronize(const Value& data) {
  for (const Value::Entry& told : data.entries()) {
    const auto status = static_cast<ChargeGuideStatus>(told.value["guideStatus"].asInt32());
    const auto known =
        std::ranges::find_if(_guideList, [&told](const Entry& entry) { return entry.config["Id"].text() == told.key; });
    // A known entry keeps its status if the data have none. An unknown id becomes an entry only if
    // the table has its record.
    if (known != _guideList.end()) {
      if (told.value["guideStatus"]) known->status = status;
    } else if (const std::optional<Entry> entry = createOneGuide(told.key, status)) {
      _guideList.push_back(*entry);
    }
  }
}

std::vector<ChargeGuide::Entry> ChargeGuide::getShowList() const {
  std::vector<Entry> shown = _guideList;
  std::erase_if(shown, [](const Entry& entry) { return entry.status != ChargeGuideStatus::kCanSee; });
  // The sort is stable, so entries with equal `order` stay as the server named them.
  std::ranges::stable_sort(shown, {}, &Entry::order);
  return shown;
}
