/*
 * Turns attribute kinds and their numbers into text for the player. Kinds are told apart by their
 * index in `AttrKinds`: base kinds come first, and those from `kBaseCount` on are written as
 * percentages. `listForShow` brings names, numbers and the configured order together, so a kind
 * needs its entries in the config tables as well as in `AttrKinds`.
 */
#include "qel/base/text/HeroAttrTypeConfig.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

namespace {

// The config value maps the key to a text key, not to the text itself, so a new name needs an
// entry there and a text in each language.
std::string textOfListed(std::string_view constant, std::string_view key) {
  return Strings::get(ConfigReader::getConfigValue(constant)[key].text());
}

bool isShownAsShare(std::string_view attrType) { return AttrKinds::find(attrType) >= AttrKinds::kBaseCount; }

}  // namespace

std::vector<std::string_view> HeroAttrTypeConfig::getBaseAttrTypes() {
  using namespace HeroAttributeType;
  return {kAttack, kHp, kDefense, kFirstHand};
}

bool HeroAttrTypeConfig::isAttrBaseType(std::string_view attrType) {
  // A percentage form is first reduced to its base kind, which is why both count as base here.
  return AttrKinds::isBase(AttrKinds::find(changeBaseAttrType(attrType)));
}

std::optional<std::string_view> HeroAttrTypeConfig::isAttrPercentageType(std::string_view attrType) {
  const int kind = AttrKinds::find(attrType);
  if (!AttrKinds::isPercentage(kind)) return {};
  // Percentage forms follow the base kinds in the same order, so the form at index `kBaseCount` +
  // 1 scales the base kind at index 1. Reordering one group without the other would pair the wrong
  // kinds.
  return AttrKinds::get(kind - AttrKinds::kBaseCount).name;
}

bool HeroAttrTypeConfig::isAttRateType(std::string_view attrType) {
  return AttrKinds::isRate(AttrKinds::find(attrType));
}

std::string_view HeroAttrTypeConfig::changeBaseAttrType(std::string_view attrType) {
  return isAttrPercentageType(attrType).value_or(attrType);
}

bool HeroAttrTypeConfig::isAttPercentType(std::string_view attrType) {
  const Value& listed = ConfigReader::getConfigValue("AttrPercentShow");
  // The config list can add kinds to those that are percentages by their index.
  return std::ranges::count(listed.items(), attrType, &Value::text) > 0 || isShownAsShare(attrType);
}

int HeroAttrTypeConfig::getAttributeOrderType(std::string_view attrType) {
  const Value& order = ConfigReader::getConfigValue("Attr_ShowOrder")[attrType];
  if (!order) throw std::invalid_argument(StringFormat("ConfigValue Attr_ShowOrder not has attrType:{}", attrType));
  return order.asInt32();
}

std::string HeroAttrTypeConfig::getAttName(std::string_view attrType) {
  // A rate against a family of targets is named after both, unless the table has a name for it.
  const int kind = AttrKinds::find(attrType);
  if (kind < AttrKinds::kFirstOfFamily || ConfigReader::getConfigValue("Hero_SkillAttrName").has(attrType))
    return textOfListed("Hero_SkillAttrName", attrType);
  const AttrKinds::Kind& member = AttrKinds::get(kind);
  return Strings::get("Attr_Against",
                      {{"rate", getAttName(member.rate)}, {"family", getAttrActiveTargetDesc(member.family)}});
}

std::string HeroAttrTypeConfig::getAttrActiveEnvDesc(std::string_view envType) {
  return textOfListed("ActiveArea_Attr", envType);
}

std::string HeroAttrTypeConfig::getAttrActiveTargetDesc(std::string_view targetType) {
  return textOfListed("ActiveArea_Resource", targetType);
}

std::string HeroAttrTypeConfig::changePercentAttrNumStr(std::string_view attrType, double attrNum, bool accuracy) {
  // The cast cuts toward zero: 12.9 becomes "12".
  if (!isShownAsShare(attrType)) return std::to_string(static_cast<int64_t>(attrNum));
  const double percent = attrNum * 100;
  // Fourteen digits hide the error of binary fractions: 0.07 * 100 is slightly more than 7, but is
  // written as "7%".
  if (accuracy) return StringFormat("{:.14g}%", percent);
  if (percent == std::trunc(percent)) return StringFormat("{}%", static_cast<int64_t>(percent));
  // Equal sides mean that nothing is left beyond the second decimal. 0.125 gives 1250 on both
  // sides and becomes "12.5%"; 0.12346 gives 1234 against 1234.6 and goes on to the two decimals
  // below, as "12.35%".
  if (std::trunc(percent * 100) == attrNum * 10000) return StringFormat("{:.1f}%", percent);
  return StringFormat("{:.2f}%", percent);
}

HeroAttrTypeConfig::Shown HeroAttrTypeConfig::changeAttrForShow(std::string_view attrType, double attrNum,
                                                                bool accuracy) {
  return {getAttName(attrType), changePercentAttrNumStr(attrType, attrNum, accuracy)};
}

std::vector<HeroAttrTypeConfig::ShownAttr> HeroAttrTypeConfig::listForShow(const Value& attrMap) {
  std::vector<ShownAttr> list;
  for (const auto& [type, number] : attrMap.entries())
    list.push_back({type, getAttName(type), changePercentAttrNumStr(type, number.asNumber(), true)});
  // The order is looked up during the sort, so in a list of two or more a kind that
  // "Attr_ShowOrder" lacks throws from here.
  std::ranges::sort(list, {}, [](const ShownAttr& attr) { return getAttributeOrderType(attr.type); });
  return list;
}
