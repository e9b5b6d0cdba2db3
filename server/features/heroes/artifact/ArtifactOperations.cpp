// Feeding and raising artifacts, their souls and rewards.

#include "database/DataReader.h"
#include "server/features/heroes/artifact/OwnedArtifact.h"
#include "server/player/Conditions.h"
#include "server/player/Players.h"
#include "server/world/Townsfolk.h"

namespace {

Value raiseArtifactStage(Call& call) {
  OwnedArtifact(call).raiseStage();
  return {};
}

Value feedArtifact(Call& call) {
  OwnedArtifact(call).feed(call.integer("amount", 1, 9999));
  return {};
}

Value raiseArtifactPoint(Call& call) {
  OwnedArtifact(call).raisePoint(call.text("pointId"));
  return {};
}

Value resetArtifact(Call& call) { return Value::map({{"rewards", OwnedArtifact(call).reset()}}); }

Value activateHarem(Call& call) {
  OwnedArtifact(call).enterHarem();
  return {};
}

Value lightArtifactSoul(Call& call) {
  OwnedArtifact(call).setSoul(call.text("soulId"), true);
  return {};
}

Value putOutArtifactSoul(Call& call) {
  OwnedArtifact(call).setSoul(call.text("soulId"), false);
  return {};
}

Value claimArtifactReward(Call& call) {
  OwnedArtifact artifact(call);
  const int stage = artifact.getStage(), rate = static_cast<int>(call.integer("rate", 1, 100));
  return Value::map({{"rewards", artifact.claimRewards(stage, stage, rate)}});
}

Value claimStageRewards(Call& call) {
  OwnedArtifact artifact(call);
  return Value::map({{"rewards", artifact.claimRewards(artifact.getStage(), artifact.getStage())}});
}

Value claimEarlierRewards(Call& call) {
  OwnedArtifact artifact(call);
  return Value::map({{"rewards", artifact.claimRewards(ArtifactStageState::kOne, artifact.getStage() - 1)}});
}

// Lets the player break the seals of artifacts whose conditions are met now.
void renewArtifactSeals(Record& player) {
  if (Townsfolk::isOne(player.getId()) || !Conditions::isUnlocked(player, "Artifact_System")) return;
  for (const auto& [id, config] : DataReader::getDataTable("ArtifactMain").entries())
    if (!player.get({"develop", "artifacts", id})) OwnedArtifact(player, id).renewSeal();
}

}  // namespace

extern const Operations kArtifactOperations = Operations()
                                                  .lockedBy("Artifact_System")
                                                  .on(11203, raiseArtifactPoint)
                                                  .on(11204, resetArtifact)
                                                  .on(11205, claimArtifactReward)
                                                  .on(11206, raiseArtifactStage)
                                                  .on(11207, lightArtifactSoul)
                                                  .on(11208, putOutArtifactSoul)
                                                  .on(11209, claimEarlierRewards)
                                                  .on(11210, claimStageRewards)
                                                  .on(11211, feedArtifact)
                                                  .on(11216, activateHarem)
                                                  .on(Players::kChanged, "develop", renewArtifactSeals)
                                                  .on(Players::kChanged, "level", renewArtifactSeals)
                                                  .on(Players::kChanged, "stages", renewArtifactSeals);
