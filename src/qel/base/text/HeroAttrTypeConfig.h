#pragma once

#include <optional>
#include <string>
#include <vector>

#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/attributes/HeroAttributeType.h"

class Value;

// The names and numbers of hero attributes, as the player reads them. HeroAttributeType.h lists the kinds of
// attributes: base kinds such as attack, their percentage forms, and rates.
//
//   const auto [name, value] = HeroAttrTypeConfig::changeAttrForShow("CRITRATE", 0.125, true);  // "Crit rate", "12.5%"
namespace HeroAttrTypeConfig {

std::vector<std::string_view> getBaseAttrTypes();
inline std::string_view getRangeAllType() { return "ALL"; }
// True for the base kinds and their percentage forms.
bool isAttrBaseType(std::string_view attrType);
// Returns the base kind that a percentage form scales; `std::nullopt` for all other kinds.
std::optional<std::string_view> isAttrPercentageType(std::string_view attrType);
// True for rates, such as the critical rate.
bool isAttRateType(std::string_view attrType);
// Returns the base kind of a percentage form, and any other kind as it is.
std::string_view changeBaseAttrType(std::string_view attrType);
// True for the kinds that players read as percentages.
bool isAttPercentType(std::string_view attrType);

// Returns the kind's place in lists of attributes. Throws if "Attr_ShowOrder" lacks the kind.
int getAttributeOrderType(std::string_view attrType);
// Return the names of an attribute, of a mode in which it counts, and of the units that it reaches.
std::string getAttName(std::string_view attrType);
std::string getAttrActiveEnvDesc(std::string_view envType);
std::string getAttrActiveTargetDesc(std::string_view targetType);

// Returns the number as text. Rates and percentage forms become percentages: in full if `accuracy` is true, otherwise
// with up to two decimals, which isn't always exact or tidy (0.0125 becomes "1.2%", and 0.07 "7.00%"). All other
// numbers are cut to whole ones.
std::string changePercentAttrNumStr(std::string_view attrType, double attrNum, bool accuracy = false);
struct Shown {
  std::string name, value;
};
Shown changeAttrForShow(std::string_view attrType, double attrNum, bool accuracy = false);

struct ShownAttr {
  std::string type, name, value;
};
// Returns the attributes of a map from kind to number, sorted by `getAttributeOrderType`. Percentages aren't rounded.
std::vector<ShownAttr> listForShow(const Value& attrMap);

}  // namespace HeroAttrTypeConfig
