#include "qel/gameplay/player/customdata/model/CustomData.h"

namespace {

std::string_view prefixOf(PrefixType type) { return type == PrefixType::kGuide ? "guide#" : "global#"; }

}  // namespace

std::string CustomData::toServerKey(PrefixType type, std::string_view key) {
  return std::string(prefixOf(type)).append(key);
}

void CustomData::setValue(std::string_view serverKey, const Value& value) {
  if (value.isNothing())
    _values.erase(serverKey);
  else
    _values.set(serverKey, value);
}

Value CustomData::getValuesByType(PrefixType type) const {
  Value found = Value::map();
  const std::string_view prefix = prefixOf(type);
  for (const auto& [key, value] : _values.entries())
    if (key.starts_with(prefix)) found.set(std::string_view(key).substr(prefix.size()), value);
  return found;
}
