#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/attributes/GameEnvType.h"

// The heroes whom an attribute effect reaches. A target may also be a hero's id, type, school, race, sect or flag;
// "MALE" or "FEMALE"; "FRONT" or "BACK" for the heroes who stand there; or "TEAM5" for those in the team of type 5.
namespace EffectTarget {
inline constexpr std::string_view kSelf = "SELF", kAll = "ALL";
}

// An effect that adds to one element of one attribute (see AttrFactor). Its texts must live for good, so they are
// constants or those of a table.
struct AttrEffect {
  std::string_view attrType;
  double attrNum = 0;
  // The letter of the element, or 0 for the usual one: the flat bonus of a base kind, the value of a rate.
  char elementType = 0;
  std::string_view effectEvn = GameEnvType::kAll;
  std::string_view target = EffectTarget::kSelf;
  // The `AttrSystemName` of the source that gives the effect.
  std::string_view effectFromName;
  // The number of `attrType` in `AttrKinds`, or -1 until `resolve` has found it.
  int kind = -1;

  // Sets `kind`, and `elementType` if it is 0. Returns this effect.
  AttrEffect& resolve();
  bool countsIn(std::string_view env) const { return effectEvn == GameEnvType::kAll || effectEvn == env; }
};

// A record of "SkillSpecialEffect" at a level: any effect that isn't an attribute. Its `EffectType` says which code
// reads it.
struct SpecialEffect {
  Value config;
  int level = 1;
  double value = 0;
  std::string_view effectFromName;

  const Value& getParameter() const { return config["Parameter"]; }
  // Capitals and small letters count as the same.
  bool isOfType(std::string_view effectType) const;
};

// At level n an effect is worth `Value` + (n - 1) * `Grow`.
namespace AttrEffectFormula {

struct AttrMap {
  // The effects in the record's order.
  std::vector<AttrEffect> attrList;
  // The sum for each `attrType`.
  Value attrMap;
  // The record of "SkillAttrEffect".
  Value config;
};
// Returns std::nullopt if "SkillAttrEffect" has no such id.
std::optional<AttrMap> getAttrMapByEffectId(std::string_view effectId, int level = 1);
void appendEffects(std::vector<AttrEffect>& effects, std::string_view effectId, int level);

}  // namespace AttrEffectFormula

namespace SpecialEffectFormula {

double getAddNumByConfig(const Value& config, int level = 1);
std::optional<SpecialEffect> createEffect(std::string_view effectId, int level);

}  // namespace SpecialEffectFormula
