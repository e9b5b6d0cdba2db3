#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

class Grants;

// Names of the sources of effects, as the attribute inspector shows them. A source that isn't listed here names itself.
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
  // The top-level keys of the player that the source reads. The game keeps a copy of them, and both sides compute the
  // strength anew when one changes. The server must erase what leaves a map under such a key, since setting the whole
  // map anew only adds to the game's copy.
  std::vector<std::string_view> keys;
  void (*grant)(const Value& player, Grants& grants) = nullptr;
  // Only for the source that knows what heroes wear. Returns the piece that a hero wears at a position, {`id`, `level`,
  // `quality`, `star`, `rarity`}, or `Value()`.
  Value (*findWorn)(const Value& player, std::string_view heroId, int position) = nullptr;
  // Belongs to `findWorn`. Returns what a rebirth gives back for that piece, as a list of {`id`, `amount`}: the price
  // of its stars if `ofStars` is set, otherwise only the gold that its levels have cost.
  Value (*listSpentOnWorn)(const Value& player, std::string_view heroId, int position, bool ofStars) = nullptr;
};

namespace StrengthSources {

std::span<const StrengthSource* const> getAll();
// Returns the keys of all sources, each once.
const std::vector<std::string_view>& getKeys();
Value findWorn(const Value& player, std::string_view heroId, int position);
Value listSpentOnWorn(const Value& player, std::string_view heroId, int position, bool ofStars);

}  // namespace StrengthSources

// The list of all sources, written by CMake. It ends with nullptr.
extern const StrengthSource* const kAllStrengthSources[];
