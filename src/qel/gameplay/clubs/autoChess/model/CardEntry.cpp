#include "qel/gameplay/clubs/autoChess/model/CardEntry.h"

#include <algorithm>
#include <tuple>

namespace {

int getLeadingKey(const CardEntry& entry, CardTabType tab) {
  switch (tab) {
    case CardTabType::kStar: return -entry.info->star;
    case CardTabType::kAttrType: return static_cast<int>(entry.info->type);
    case CardTabType::kSect: return static_cast<int>(entry.info->sect);
    default: return 0;
  }
}

bool meetsCondition(const CardEntry& entry, const Value& condition) {
  const Value& value = condition["value"];
  switch (static_cast<CardTabType>(condition["type"].asInt32())) {
    case CardTabType::kStar: return entry.info->star == value.asInt();
    case CardTabType::kQuality: return entry.quality == value.asInt();
    case CardTabType::kAttrType: return kChessTypes[entry.info->type] == value.text();
    case CardTabType::kSect: return kChessSects[entry.info->sect] == value.text();
    default: return true;
  }
}

}  // namespace

void sortCardEntries(CardEntries& entries, CardTabType tab) {
  std::ranges::stable_sort(entries, {}, [tab](const CardEntry& entry) {
    return std::tuple(getLeadingKey(entry, tab), -entry.quality, -entry.info->star, entry.order);
  });
}

CardEntries filterCardEntries(CardEntries entries, const Value& checkCondition) {
  std::erase_if(entries, [&](const CardEntry& entry) { return !meetsCondition(entry, checkCondition); });
  return entries;
}

int findCardEntry(const CardEntries& entries, std::string_view id, int quality) {
  const auto found = std::ranges::find_if(entries, [&](const CardEntry& entry) { return entry.is(id, quality); });
  return found == entries.end() ? -1 : static_cast<int>(found - entries.begin());
}
