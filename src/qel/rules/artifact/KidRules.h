#pragma once

#include <string_view>

#include "foundation/Value.h"
#include "qel/rules/artifact/ArtifactKinds.h"

// What game and server agree on about the heroines' apprentices. `kid` is the server's record of one.
namespace KidRules {

inline constexpr ArtifactKidCategory kCategories[] = {ArtifactKidCategory::kGrowing, ArtifactKidCategory::kGraduated,
                                                      ArtifactKidCategory::kEngaged};
inline constexpr size_t kLongestName = 5;
// Tells a player that a wish of his was accepted or rejected, or that one came for him.
inline constexpr int kNewsPush = 7220;

// Where the nursery keeps that list.
std::string_view getKey(ArtifactKidCategory category);

// Its record of "KidRarity".
const Value& getRarityConfig(int rarity);
int getTopLevel(int rarity);

struct Skill {
  std::string id;
  int level = 0;
  explicit operator bool() const { return !id.empty(); }
};
Skill getInnateSkill(const Value& kid);
// Its own, or the one that a retake has drawn; rarer kids have it at a higher level.
Skill getGraduateSkill(const Value& kid, std::string_view field = "graduateSkill");
// Skill id to level: its two, and its partner's innate one.
Value getSkillDetails(const Value& kid);

}  // namespace KidRules

// Points that come back one by one up to a limit: a kid's power, the energy for tours.
struct RecoveringPoints {
  int64_t count = 0;
  // When the last one came back.
  int64_t since = 0;
  int64_t limit = 0, periodSeconds = 1;

  static RecoveringPoints ofKid(int64_t count, int64_t since);
  static RecoveringPoints ofTours(int64_t count, int64_t since);

  RecoveringPoints at(int64_t now) const;
  bool isFull() const { return count >= limit; }
  int64_t getNextTime() const { return since + periodSeconds; }
};
