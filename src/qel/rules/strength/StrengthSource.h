#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

class Grants;

// Where an effect comes from, as the attribute inspector tells it. A source that is missing here names itself.
namespace AttrSystemName {
inline constexpr std::string_view kHeroBase = "HeroBase", kHeroSkill = "HeroSkill", kHeroRelation = "HeroRelation",
                                  kHeroInnerAttr = "HeroInnerAttr", KSkinBag = "SkinBag",
                                  kBagFlowerProp = "BagFlowerProp", kEventPoints = "EventPoints",
                                  kArtifactPoint = "ArtifactPoint", kArtifactSorvanePoint = "ArtifactSorvanePoint",
                                  kArtifactStage = "ArtifactStage", kArtifactSoul = "ArtifactSoul",
                                  kArtifactLog = "ArtifactLog", kArtifactKid = "ArtifactKid",
                                  kSignetResonance = "SignetResonance", kSignetAwake = "SignetAwake",
                                  kSectCatalog = "SectCatalog", kFansClub = "FansClub";
inline constexpr std::string_view kCollect = "Collect", kGarageKit = "GarageKit";
}  // namespace AttrSystemName

// One thing that makes a player's heroes stronger. Each file `strength/sources/<Name>Strength.cpp` defines one; game
// and server both find it by themselves:
//
//   void grantMedals(const Value& player, Grants& grants) {
//     for (const auto& [id, medal] : player["medals"].entries())
//       grants.toPlayer().addSkillEffects(skillOf(id), medal["level"].asInt32());
//   }
//
//   extern const StrengthSource kMedalStrength{.name = "Medal", .keys = {"medals"}, .grant = grantMedals};
struct StrengthSource {
  std::string_view name;
  // The top-level keys of the player that it reads. The game keeps a copy of these, and both sides reckon anew when
  // one changes. What goes from a map there must be erased on the server: to set the map anew only adds to the copy.
  std::vector<std::string_view> keys;
  void (*grant)(const Value& player, Grants& grants) = nullptr;
  // Only for the source that knows what heroes wear: {`id`, `level`, `quality`, `star`, `rarity`}, or nothing.
  Value (*findWorn)(const Value& player, std::string_view heroId, int position) = nullptr;
  // And what a rebirth undoes of that piece, a list of {`id`, `amount`}: the price of its stars and evolutions, or of
  // its levels and qualities.
  Value (*listSpentOnWorn)(const Value& player, std::string_view heroId, int position, bool ofStars) = nullptr;
};

namespace StrengthSources {

std::span<const StrengthSource* const> getAll();
// Of all sources, each once.
const std::vector<std::string_view>& getKeys();
Value findWorn(const Value& player, std::string_view heroId, int position);
Value listSpentOnWorn(const Value& player, std::string_view heroId, int position, bool ofStars);

}  // namespace StrengthSources

// Written by CMake; ends with nullptr.
extern const StrengthSource* const kAllStrengthSources[];
