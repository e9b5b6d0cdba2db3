/*
 * Translates between the names of attributes and their numbers in `Attribute`. The name tables and
 * the enum expand the same macro lists, so their orders agree. nameOf works out a name from the
 * number by the layout of the enum, and attributeOf looks it up in an index that is built from
 * nameOf.
 */
#include "qel/battle/core/attributes/Attribute.h"

#include <unordered_map>

#include "qel/battle/core/basics/BattleTypes.h"

namespace {

constexpr std::string_view kPlainNames[] = {
#define X(id, name) name,
    BATTLE_ATTRIBUTES(X)
#undef X
};
constexpr std::string_view kSkillNames[] = {
#define X(id, name) name,
    BATTLE_SKILL_ATTRIBUTES(X)
#undef X
};
constexpr std::string_view kCoNames[] = {
#define X(id, name) name,
    BATTLE_CO_ATTRIBUTES(X)
#undef X
};
// Must be in the order of `CoTag`, because coTagOf returns the position. The assertion below
// checks only the number of names.
constexpr Name kCoTagNames[] = {
    "DPS",    "TANK",  "GANK",  "MALE",  "FEMALE", "FRONT", "BACK",  "SOCIAL", "CULTURE", "ART",
    "NATURE", "SECT1", "SECT2", "SECT3", "SECT4",  "SECT5", "SECT6", "SECT7",  "SECT8",
};
static_assert(std::size(kCoTagNames) == kCoTagCount);
static_assert(kAttributeCount ==
              kPlainAttributeCount + std::size(kSkillNames) * kKeyedSkillKinds + std::size(kCoNames) * kCoTagCount);

std::unordered_map<std::string, Attribute> buildIndex() {
  std::unordered_map<std::string, Attribute> index;
  for (int i = 0; i < kAttributeCount; ++i) index.emplace(nameOf(static_cast<Attribute>(i)), static_cast<Attribute>(i));
  return index;
}

}  // namespace

CoTag coTagOf(Name name) {
  for (int i = 0; i < kCoTagCount; ++i)
    if (kCoTagNames[i] == name) return static_cast<CoTag>(i);
  return kNoCoTag;
}

Attribute attributeOf(std::string_view name) {
  // Built once, at the first call.
  static const std::unordered_map<std::string, Attribute> index = buildIndex();
  const auto found = index.find(std::string(name));
  return found == index.end() ? kNoAttribute : found->second;
}

// Needs a number below kAttributeCount, as kNoAttribute would reach past the end of kCoNames.
std::string nameOf(Attribute attribute) {
  int i = attribute;
  if (i < kPlainAttributeCount) return std::string(kPlainNames[i]);
  i -= kPlainAttributeCount;
  const int skillCount = std::size(kSkillNames) * kKeyedSkillKinds;
  // Each family takes five numbers in a row: 7 gives family 7 / 5 = 1 and kind 7 % 5 = 2,
  // "skillunhurt.card1".
  if (i < skillCount)
    return std::string(kSkillNames[i / kKeyedSkillKinds]) + "." +
           std::string(nameOf(static_cast<SkillKind>(kUniqueSkill + i % kKeyedSkillKinds)));
  i -= skillCount;
  // Likewise with 19 tags to a family: 20 is "co_defrate.TANK".
  return std::string(kCoNames[i / kCoTagCount]) + "." + std::string(kCoTagNames[i % kCoTagCount].text());
}
