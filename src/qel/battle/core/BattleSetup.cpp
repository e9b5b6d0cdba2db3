/*
 * Converts a fighter between a `Value` map and its struct. Plain members go through the `fields`
 * helpers; the attributes lie in one array and are matched by name, with nested maps flattened on
 * reading and rebuilt on writing.
 */
#include "qel/battle/core/BattleSetup.h"

namespace {

// Reads the attributes from the fields of a fighter: "atkrate", "skillhurt" {"card1" ...}, "co_hurtrate" {"TANK" ...},
// "custom" {"burninghurt" ...}.
void readAttributes(const Value& data, std::array<double, kAttributeCount>& attributes) {
  auto set = [&](const std::string& name, const Value& number) {
    const Attribute attribute = attributeOf(name);
    // Other fields of the fighter come by here too; names that aren't attributes are skipped.
    if (attribute != kNoAttribute) attributes[attribute] = number.asNumber();
  };
  for (const Value::Entry& entry : data.entries()) {
    if (!entry.value.isMap()) {
      set(entry.key, entry.value);
      continue;
    }
    // "skillhurt" {"card1"} becomes "skillhurt.card1", and "custom" {"burninghurt"} becomes
    // "$burninghurt". `writeAttributes` must split names in the same way.
    const std::string prefix = entry.key == "custom" ? "$" : entry.key + ".";
    for (const Value::Entry& keyed : entry.value.entries()) set(prefix + keyed.key, keyed.value);
  }
}

void writeAttributes(const std::array<double, kAttributeCount>& attributes, Value& data) {
  for (int i = 0; i < kAttributeCount; ++i) {
    // Zeros are left out to keep the data small, so a missing attribute and a zero look the same
    // in the result.
    if (attributes[i] == 0) continue;
    const std::string name = nameOf(static_cast<Attribute>(i));
    const size_t dot = name.find('.');
    if (name[0] == '$')
      data.edit("custom").set(name.substr(1), attributes[i]);
    else if (dot != std::string::npos)
      data.edit(name.substr(0, dot)).set(name.substr(dot + 1), attributes[i]);
    else
      data.set(name, attributes[i]);
  }
}

}  // namespace

FighterData FighterData::fromValue(const Value& data) {
  FighterData fighter;
  fields::readFields(data, fighter);
  readAttributes(data, fighter.attributes);
  return fighter;
}

Value FighterData::toValue() const {
  Value data = fields::writeFields(*this);
  writeAttributes(attributes, data);
  return data;
}
