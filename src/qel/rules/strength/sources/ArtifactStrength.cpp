/*
 * Turns artifacts, collected photos and kids into effects for all of the player's heroes, and into
 * a higher rarity for single ones. `grantHeroines` hands each part of `develop` to its own
 * function, under a name that tells the effects apart by origin. An artifact in turn gives the
 * effects of its points, the skills of its stages and its unlocked souls.
 */
#include <map>

#include "database/DataReader.h"
#include "qel/rules/artifact/ArtifactGrowth.h"
#include "qel/rules/artifact/KidRules.h"
#include "qel/rules/heroes/SkillRules.h"
#include "qel/rules/strength/Grants.h"

// All that is given here is visited in the order of the tables, so that sums are the same in whatever order the data
// came.
namespace {

// In a normal artifact, the stages that are finished keep their effects.
void grantArtifactPoints(const ArtifactGrowth& artifact, Grants& grants) {
  const bool isNormal = artifact.getArtiType() == ArtifactType::kNormal;
  Grant grant =
      grants.named(isNormal ? AttrSystemName::kArtifactPoint : AttrSystemName::kArtifactSorvanePoint).toPlayer();
  for (const Value& id : artifact.getPointIds().items()) {
    const Value& point = DataReader::getRecordById("ArtifactAttribute", id.text());
    // Finished stages count at their top level, whatever level the point has now. A normal
    // artifact in its third stage gives the first two stages in full and the third at the point's
    // level. For other types the loop doesn't run at all.
    for (int stage = ArtifactStageState::kOne; isNormal && stage < artifact.getStage(); ++stage)
      grant.addEffect(ArtifactGrowth::getPointEffect(point, stage), ArtifactGrowth::getPointTop(point, stage));
    // A point at level 0 adds nothing for the current stage, but what it gave for finished stages
    // stays.
    if (const int level = artifact.getPointLevel(id.text()); level > 0)
      grant.addEffect(ArtifactGrowth::getPointEffect(point, artifact.getStage()), level);
  }
}

void grantArtifactStage(std::string_view skillId, const Grants& grants) {
  grants.toPlayer().addSkillEffects(skillId);
  // Rarity belongs to one hero, named in the effect's parameters, so these effects are picked out
  // and applied here one by one. Other types are passed over, and so is a hero for whom `toHero`
  // returns nothing.
  for (const Value& id : SkillRules::getConfig(skillId)["SpecialEffect"].items()) {
    const std::optional<SpecialEffect> effect = SpecialEffectFormula::createEffect(id.text(), 1);
    if (!effect || !effect->isOfType("RARITY")) continue;
    if (std::optional<Grant> hero = grants.toHero(effect->getParameter()["heroId"].text()))
      hero->raiseRarity(effect->getParameter()["value"].asInt32());
  }
}

void grantArtifactSouls(const Value& soulIds, const Value& souls, const Grants& grants) {
  // The ids come from the table and the player's data only tell the lock state, so a soul that the
  // table doesn't list for this artifact has no effect.
  for (const Value& id : soulIds.items())
    if (souls[id.text()]["lock"] == ArtifactSoulLockState::kUnlock)
      grants.toPlayer().addEffect(DataReader::getRecordById("ArtifactSoul", id.text())["Effect"].text());
}

void grantArtifacts(const Value& artifacts, Grants& grants) {
  for (const auto& [id, config] : DataReader::getDataTable("ArtifactMain").entries()) {
    // Without a stage that is on, an artifact gives nothing at all, not even its unlocked souls.
    if (!artifacts[id]["stage"].isOn()) continue;
    const ArtifactGrowth artifact(id, artifacts[id]);
    grantArtifactPoints(artifact, grants);
    for (const std::string& skillId : artifact.getActiveMaxLevelEffects())
      if (!skillId.empty()) grantArtifactStage(skillId, grants.named(AttrSystemName::kArtifactStage));
    grantArtifactSouls(config["ArtiSoul"], artifacts[id]["artiSouls"], grants.named(AttrSystemName::kArtifactSoul));
  }
}

// A photo counts once its id is present in the album's `artiLogDetail`; the value stored there
// isn't looked at.
void grantPhotos(const Value& albums, const Grants& grants) {
  for (const auto& [id, album] : DataReader::getDataTable("LogMain").entries())
    for (const Value& photoId : album["ResearchLog"].items())
      if (albums[id]["artiLogDetail"].has(photoId.text()))
        grants.toPlayer().addSkillEffects(DataReader::getRecordById("ArtifactLog", photoId.text())["Attr"].text());
}

// A skill that several kids have counts once, with the sum of their levels.
void grantKids(const Value& nursery, const Grants& grants) {
  // Levels are summed over all categories before anything is granted: one kid with a skill at
  // level 2 and another with it at level 3 lead to a single grant at level 5. The map also fixes
  // the order of the grants by skill id.
  std::map<std::string, int> levels;
  for (ArtifactKidCategory category : KidRules::kCategories)
    for (const auto& [uid, kid] : nursery[KidRules::getKey(category)]["babys"].entries()) {
      // Kept in a variable so that the entries stay alive while the loop reads them.
      const Value skills = KidRules::getSkillDetails(kid);
      for (const auto& [skillId, level] : skills.entries()) levels[skillId] += level.asInt32();
    }
  for (const auto& [skillId, level] : levels) grants.toPlayer().addSkillEffects(skillId, level);
}

void grantHeroines(const Value& player, Grants& grants) {
  const Value& develop = player["develop"];
  if (develop["artifacts"]) grantArtifacts(develop["artifacts"], grants);
  if (develop["artifactLogs"]) grantPhotos(develop["artifactLogs"], grants.named(AttrSystemName::kArtifactLog));
  grantKids(develop["nursery"], grants.named(AttrSystemName::kArtifactKid));
}

}  // namespace

// Artifacts, photos and nursery all lie under `develop`, so this one key covers every read.
extern const StrengthSource kArtifactStrength{.name = "Artifact", .keys = {"develop"}, .grant = grantHeroines};
