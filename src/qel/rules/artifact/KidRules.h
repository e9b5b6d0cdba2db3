#pragma once

#include <string_view>

#include "foundation/Value.h"
#include "qel/rules/artifact/ArtifactKinds.h"

// What game and server agree on about the kids, the heroines' apprentices. `kid` is the server's record of one.
namespace KidRules {

inline constexpr ArtifactKidCategory kCategories[] = {ArtifactKidCategory::kGrowing, ArtifactKidCategory::kGraduated,
                                                      ArtifactKidCategory::kEngaged};
inline constexpr size_t kLongestName = 5;
// The push for a player whose wish for a partner for a kid was accepted or rejected, or who has received such a wish.
inline constexpr int kNewsPush = 7220;

// Returns the key of the list that holds the kids of this category, in the player's nursery.
std::string_view getKey(ArtifactKidCategory category);

// Returns the record of "KidRarity".
const Value& getRarityConfig(int rarity);
int getTopLevel(int rarity);

struct Skill {
  std::string id;
  int level = 0;
  explicit operator bool() const { return !id.empty(); }
};
Skill getInnateSkill(const Value& kid);
// Returns the skill with which the kid has graduated, or with another `field` the one that a retake has drawn. Rarer
// kids have it at a higher level.
Skill getGraduateSkill(const Value& kid, std::string_view field = "graduateSkill");
// Returns all skills that the kid gives, as skill id to level: its own two, and the innate one of its partner.
Value getSkillDetails(const Value& kid);

}  // namespace KidRules

// Points that come back one by one up to a limit, such as a kid's power or the energy for tours.
struct RecoveringPoints {
  int64_t count = 0;
  // The time from which the next point's period counts, in server seconds; 0 if it hasn't begun.
  int64_t since = 0;
  int64_t limit = 0, periodSeconds = 1;

  static RecoveringPoints ofKid(int64_t count, int64_t since);
  static RecoveringPoints ofTours(int64_t count, int64_t since);

  RecoveringPoints at(int64_t now) const;
  bool isFull() const { return count >= limit; }
  int64_t getNextTime() const { return since + periodSeconds; }
};
