#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/attributes/GameEnvType.h"

// Whom an attribute effect reaches. Beside these: a hero's id, type, school, race, sect or flag, "MALE" or "FEMALE";
// "FRONT" or "BACK" for those who stand there; "TEAM5" for those in the team of that type.
namespace EffectTarget {
inline constexpr std::string_view kSelf = "SELF", kAll = "ALL";
}

// Adds to one element of one attribute (see AttrFactor). Its texts live for good: they are constants or a table's.
struct AttrEffect {
  std::string_view attrType;
  double attrNum = 0;
  // 0 for the usual one: the flat bonus of a base kind, the value of a rate.
  char elementType = 0;
  std::string_view effectEvn = GameEnvType::kAll;
  std::string_view target = EffectTarget::kSelf;
  // The source's `AttrSystemName`.
  std::string_view effectFromName;
  // The number of `attrType`, and the element settled.
  int kind = -1;

  AttrEffect& resolve();
  bool countsIn(std::string_view env) const { return effectEvn == GameEnvType::kAll || effectEvn == env; }
};

// A record of "SkillSpecialEffect" at a level: whatever is no attribute. Its `EffectType` says who reads it.
struct SpecialEffect {
  Value config;
  int level = 1;
  double value = 0;
  std::string_view effectFromName;

  const Value& getParameter() const { return config["Parameter"]; }
  // Capitals or not.
  bool isOfType(std::string_view effectType) const;
};

// At level n an effect is worth `Value` + (n - 1) * `Grow`.
namespace AttrEffectFormula {

struct AttrMap {
  // In the record's order.
  std::vector<AttrEffect> attrList;
  // Kind to number.
  Value attrMap;
  // The record of "SkillAttrEffect".
  Value config;
};
// Nothing for an id that the table lacks.
std::optional<AttrMap> getAttrMapByEffectId(std::string_view effectId, int level = 1);
void appendEffects(std::vector<AttrEffect>& effects, std::string_view effectId, int level);

}  // namespace AttrEffectFormula

namespace SpecialEffectFormula {

double getAddNumByConfig(const Value& config, int level = 1);
std::optional<SpecialEffect> createEffect(std::string_view effectId, int level);

}  // namespace SpecialEffectFormula
