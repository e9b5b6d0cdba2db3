#pragma once

#include <optional>
#include <string>
#include <vector>

#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/attributes/HeroAttributeType.h"

class Value;

// Attribute kinds as the player reads them.
//
//   const auto [name, value] = HeroAttrTypeConfig::changeAttrForShow("CRITRATE", 0.125, true);  // "Crit rate", "12.5%"
namespace HeroAttrTypeConfig {

std::vector<std::string_view> getBaseAttrTypes();
inline std::string_view getRangeAllType() { return "ALL"; }
// The base kinds and their percentage forms.
bool isAttrBaseType(std::string_view attrType);
// The base kind that a percentage form scales.
std::optional<std::string_view> isAttrPercentageType(std::string_view attrType);
bool isAttRateType(std::string_view attrType);
std::string_view changeBaseAttrType(std::string_view attrType);
bool isAttPercentType(std::string_view attrType);

// Lists are sorted by it. Throws for a kind that "Attr_ShowOrder" lacks.
int getAttributeOrderType(std::string_view attrType);
std::string getAttName(std::string_view attrType);
std::string getAttrActiveEnvDesc(std::string_view envType);
std::string getAttrActiveTargetDesc(std::string_view targetType);

// Rates as percentages, with `accuracy` to all their digits; anything else cut to a whole number.
std::string changePercentAttrNumStr(std::string_view attrType, double attrNum, bool accuracy = false);
struct Shown {
  std::string name, value;
};
Shown changeAttrForShow(std::string_view attrType, double attrNum, bool accuracy = false);

struct ShownAttr {
  std::string type, name, value;
};
// Of a map from kind to number: in display order, to all their digits.
std::vector<ShownAttr> listForShow(const Value& attrMap);

}  // namespace HeroAttrTypeConfig
