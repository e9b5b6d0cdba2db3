/*
 * Measures how far a player has met the conditions of a hero's relation, and derives the
 * relation's state from that. `getLockState` asks `getProgress` about the next level, which sums
 * what `measureCondition` finds in the player's data for each condition.
 */
#include "qel/rules/heroes/RelationRules.h"

#include <algorithm>

#include "qel/rules/strength/StrengthSource.h"

namespace {

constexpr int kWeaponPosition = 1;

template <class Count>
int64_t sumOverTargets(const Value& relation, Count count) {
  int64_t sum = 0;
  for (const Value& target : relation["RelationList"].items()) sum += count(target.text());
  return sum;
}

int64_t measureCondition(const Value& player, std::string_view heroId, const Value& relation, std::string_view kind,
                         const Value& wanted) {
  using namespace RelationCondType;
  const Value &heroes = player["develop"]["heroes"], &relations = heroes[heroId]["relations"];
  if (kind == kHeroAmount) return sumOverTargets(relation, [&](auto id) { return heroes.has(id); });
  if (kind == kHeroStar) return sumOverTargets(relation, [&](auto id) { return heroes[id]["star"].asInt(); });
  if (kind == kRelationLevel) return sumOverTargets(relation, [&](auto id) { return relations[id]["level"].asInt(); });
  // The relation's own id in the list doesn't count, and the others count only from level 1.
  if (kind == kRelationAmount)
    return sumOverTargets(relation,
                          [&](auto id) { return id != relation["Id"].text() && relations[id]["level"].asInt() > 0; });

  // The remaining kinds concern equipment. For them the first entry of `RelationList` is a
  // position, not an id.
  const Value worn = StrengthSources::findWorn(player, heroId, relation["RelationList"][0].asInt32());
  if (kind == kEquipName) return worn && std::ranges::count(wanted.items(), worn["id"]) > 0;
  if (kind == kEquipStar) return worn["star"].asInt();
  if (kind == kEquipLevel) return worn["level"].asInt();
  // An unknown kind measures 0, so a condition that asks for more stays unmet.
  return kind == kEquipRarity ? worn["rarity"].asInt() : 0;
}

}  // namespace

RelationRules::Progress RelationRules::getProgress(const Value& player, std::string_view heroId, const Value& relation,
                                                   int level) {
  Progress progress;
  for (const auto& [kind, wanted] : relation["Condition"][level - 1].entries()) {
    // A condition that isn't a number, such as a list of item ids, is a yes-or-no matter and
    // counts as 1.
    const int64_t required = wanted.isNumber() ? wanted.asInt() : 1;
    // The cap keeps a surplus from hiding a gap: 5 of 3 and 2 of 5 give 3 + 2 = 5 of 8, not 7.
    progress.reached += std::min(required, measureCondition(player, heroId, relation, kind, wanted));
    progress.required += required;
  }
  return progress;
}

RelationLockState RelationRules::getLockState(const Value& player, std::string_view heroId, const Value& relation,
                                              int level) {
  // At the top level there is no next one to measure.
  if (level < relation["EffectLevel"].asInt()) {
    const Progress next = getProgress(player, heroId, relation, level + 1);
    if (next.reached >= next.required) return RelationLockState::kCanDevelop;
  }
  return level > 0 ? RelationLockState::kCanNotDevelop : RelationLockState::kLock;
}

bool RelationRules::isOfWeapon(const Value& relation) { return relation["RelationList"][0].asInt() == kWeaponPosition; }
