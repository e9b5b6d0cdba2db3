/*
 * Converts rolled effects from the server's form into uniform entries and turns those entries into
 * display text. `fromServer` builds the entries, `describe` reads one of them together with its
 * "EnchantAttr" record, and `describeAll` joins the results. An entry's shape matters throughout:
 * the presence of `attrEffect` decides which keys are read.
 */
#include "qel/gameplay/heroes/equip/model/MagicEffects.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/rules/equip/MagicRules.h"

namespace {

void addMagicEntry(Value& entries, const Value& effect) {
  // If an effect carries both kinds, the attribute wins and the special part is dropped.
  if (const Value& attr = effect["simpleAttrEffect"]) {
    entries.add(Value::map({{"attrEffect", Value::map({{"id", attr["id"]}})}, {"attrEffectValue", attr["value"]}}));
  } else if (const Value& special = effect["simpleSpecialEffect"]) {
    const Value& type = ConfigReader::getDataByNameIdAndKey("SkillSpecialEffect", special["id"].text(), "EffectType");
    entries.add(Value::map({{"specialEffect", Value::map({{"id", special["id"]}, {"effectType", type}})},
                            {"specialEffectValue", special["value"]}}));
  }
}

}  // namespace

Value MagicEffects::fromServer(const Value& effects) {
  Value entries = Value::list();
  // A list is walked by its items and a map by its entries; the keys of a map are not kept.
  for (const Value& effect : effects.items()) addMagicEntry(entries, effect);
  for (const auto& [key, effect] : effects.entries()) addMagicEntry(entries, effect);
  return entries;
}

bool MagicEffects::isBasePower(std::string_view effectId) {
  return ConfigReader::getDataByNameIdAndKey("EnchantAttr", effectId, "ShowType").asInt() == MagicRules::kBasePower;
}

MagicEffects::Shown MagicEffects::describe(const Value& entry) {
  const bool isAttr = entry.has("attrEffect");
  const Value& effect = entry[isAttr ? "attrEffect" : "specialEffect"];
  const Value& config = ConfigReader::getRecordById("EnchantAttr", effect["id"].text());
  const double stored = entry[isAttr ? "attrEffectValue" : "specialEffectValue"].asNumber();

  // Special effects take their unit from the `effectType` that `addMagicEntry` stored, attributes
  // from the config. A stored 2500 in thousandths is shown as "+2.5".
  const bool isInThousandths = isAttr ? isBasePower(effect["id"].text()) : effect["effectType"].text() == "ENERGY";
  const double number = isInThousandths ? stored / 1000 : stored;
  const bool isPercent = config["ShowType"].asInt() == MagicRules::kShownInPercent;
  const double least = config["MinValue"].asNumber(), range = config["MaxValue"].asNumber() - least;
  // The roll is placed by its stored value, not the converted one, because the limits are in
  // stored units: 2500 between 1000 and 3000 gives 75. Equal limits would divide by zero, so they
  // count as a full roll of 100.
  return {.name = Strings::get(config["Name"].text()),
          .value = "+" + (isPercent ? Value(number * 100).asText() + "%" : Value(number).asText()),
          .isRare = config["IsRare"].asInt() == 1,
          .percent = range > 0 ? std::clamp((stored - least) / range * 100, 0.0, 100.0) : 100};
}

std::string MagicEffects::describeAll(const Value& entries) {
  std::string line;
  for (const Value& entry : entries.items()) {
    const Shown shown = describe(entry);
    line += (line.empty() ? "" : "  ") + shown.name + " " + shown.value;
  }
  return line;
}
