/*
 * Turns the records of the two effect tables into effects at a level. Attribute effects are parsed
 * once into `AttrEffectRecord` at level 1 and then copied and raised by `appendEffects`, whereas
 * special effects are made from their record on each call.
 */
#include "qel/rules/effects/Effects.h"

#include <algorithm>
#include <cctype>

#include "qel/rules/attributes/HeroAttributeType.h"
#include "qel/rules/effects/RecordCache.h"

namespace {

struct AttrEffectRecord {
  explicit AttrEffectRecord(const Value& record) : config(record) {
    const Value& attrTypes = config["AttrType"];
    // `AttrType`, `Value` and `Grow` are parallel lists, one entry for each part. `Element`, `Evn`
    // and `Target` hold for all parts, and an empty one leaves the default of `AttrEffect`.
    for (size_t i = 0; i < attrTypes.size(); ++i) {
      AttrEffect effect{attrTypes[i].text(), config["Value"][i].asNumber()};
      if (const auto element = config["Element"].text(); !element.empty()) effect.elementType = element.front();
      if (const auto env = config["Evn"].text(); !env.empty()) effect.effectEvn = env;
      if (const auto target = config["Target"].text(); !target.empty()) effect.target = target;
      // Resolving here means that every copy made from the record already has its `kind`.
      parts.push_back({effect.resolve(), config["Grow"][i].asNumber()});
    }
  }

  struct Part {
    AttrEffect atFirstLevel;
    double grow;
  };
  // The parts hold views of texts in `config`, so the two must live together. `RecordCache` keeps
  // each record for good, which makes the views lasting.
  Value config;
  std::vector<Part> parts;
};

const AttrEffectRecord* findAttrEffectRecord(std::string_view effectId) {
  static RecordCache<AttrEffectRecord> records("SkillAttrEffect");
  return records.find(effectId);
}

}  // namespace

// `kind` has to be found first, since the name and the usual element depend on it. An element that
// is already set is kept.
AttrEffect& AttrEffect::resolve() {
  if (kind == AttrKinds::kNone) kind = AttrKinds::find(attrType);
  if (kind != AttrKinds::kNone) attrType = AttrKinds::get(kind).name;
  if (elementType == 0) elementType = AttrKinds::isBase(kind) ? 'c' : 'a';
  return *this;
}

bool SpecialEffect::isOfType(std::string_view effectType) const {
  // `std::toupper` is undefined for negative values, hence the unsigned letter.
  const auto capital = [](unsigned char letter) { return std::toupper(letter); };
  return std::ranges::equal(config["EffectType"].text(), effectType, {}, capital, capital);
}

void AttrEffectFormula::appendEffects(std::vector<AttrEffect>& effects, std::string_view effectId, int level) {
  const AttrEffectRecord* record = findAttrEffectRecord(effectId);
  if (!record) return;
  // Raises the appended copy, never the cached part: `Value` 10 and `Grow` 2 give 16 at level 4.
  // Entries already in `effects` stay.
  for (const auto& [atFirstLevel, grow] : record->parts)
    effects.emplace_back(atFirstLevel).attrNum += (level - 1) * grow;
}

std::optional<AttrEffectFormula::AttrMap> AttrEffectFormula::getAttrMapByEffectId(std::string_view effectId,
                                                                                  int level) {
  const AttrEffectRecord* record = findAttrEffectRecord(effectId);
  if (!record) return {};
  AttrMap result{.attrMap = Value::map(), .config = record->config};
  appendEffects(result.attrList, effectId, level);
  // An attribute that the record lists twice has two entries in `attrList` but one sum in
  // `attrMap`.
  for (const AttrEffect& effect : result.attrList)
    result.attrMap.set(effect.attrType, result.attrMap[effect.attrType].asNumber() + effect.attrNum);
  return result;
}

double SpecialEffectFormula::getAddNumByConfig(const Value& config, int level) {
  return config["Value"].asNumber() + (level - 1) * config["Grow"].asNumber();
}

std::optional<SpecialEffect> SpecialEffectFormula::createEffect(std::string_view effectId, int level) {
  const Value& config = DataReader::getRecordById("SkillSpecialEffect", effectId);
  if (!config) return {};
  return SpecialEffect{config, level, getAddNumByConfig(config, level)};
}
