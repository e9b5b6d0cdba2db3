// What the veteran and the townsfolk have of artifacts, photos and kids.

#include "database/DataReader.h"
#include "server/features/heroes/artifact/KidWishes.h"
#include "server/features/heroes/artifact/Nursery.h"
#include "server/features/heroes/artifact/OwnedArtifact.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Inventory.h"
#include "server/player/Shares.h"
#include "server/world/Townsfolk.h"

namespace {

// A townsman gets the artifacts whose heroine they own, and the first one, which needs no heroine.
void dealTownsmanArtifacts(Record& townsman, int level) {
  const int beyond = level - DataReader::getConfigValue("Arti_TownsfolkLevel").asInt32();
  if (beyond < 0) return;
  for (const auto& [id, config] : DataReader::getDataTable("ArtifactMain").entries()) {
    const int index = config["Index"].asInt32();
    if (index == 1 || Heroes::owns(townsman, config["ArtifactHero"].text()))
      OwnedArtifact(townsman, id).raiseTo(1 + beyond / (index + 1));
  }
}

void dealVeteranKids(Record& veteran, const Value& share) {
  Nursery nursery(veteran);
  Random random = Townsfolk::getRandom("veteran", "kids");
  const int64_t charm = share["charm"].asInt();
  for (const Value& level : share["growingLevels"].items()) {
    const std::string uid = nursery.welcomeKid(charm, random);
    Value kid = nursery.require(ArtifactKidCategory::kGrowing, uid);
    kid.set("name", Nursery::drawName(kid, random)).set("level", level);
    nursery.put(ArtifactKidCategory::kGrowing, uid, kid);
  }
  for (int i = 0; i < share["graduates"].asInt(); ++i) nursery.addGraduate(charm, random);
  nursery.engage(nursery.addGraduate(charm, random), share["partner"]);
}

void dealVeteranArtifacts(Record& veteran) {
  const Value& share = DataReader::requireDataByNameIdAndKey("DataFile", "server/veteranArtifacts", "Content");
  for (const auto& [itemId, count] : share["items"].entries()) Inventory::give(veteran, itemId, count.asInt());
  for (const auto& [id, level] : share["levels"].entries()) OwnedArtifact(veteran, id).raiseTo(level.asInt32());
  for (const Value& place : share["takenRewards"].items())
    veteran.set("develop.artifacts." + place.asText(), ArtifactRewardState::kHasGet);
  for (const auto& [albumId, photos] : share["photos"].entries())
    for (const auto& [photoId, state] : photos.entries())
      veteran.set({"develop", "artifactLogs", albumId, "artiLogDetail", photoId},
                  Value::map({{"time", veteran.getServer().now()}, {"read", state}}));
  dealVeteranKids(veteran, share["kids"]);
  TownWishes::promiseOneTo(veteran);
}

}  // namespace

extern const Operations kArtifactShareOperations =
    Operations()
        .on(Shares::kTownsfolk, "artifacts", Shares::kGrowth, dealTownsmanArtifacts)
        .on(Shares::kVeteran, "artifacts", Shares::kGrowth, dealVeteranArtifacts);
