// Photos and their albums, "develop.artifactLogs". A photo is given like any other reward, by its id.

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/artifact/ArtifactKinds.h"
#include "server/core/Call.h"
#include "server/player/Payout.h"

namespace {

using PhotoState = ArtifactLogRecordReadState;

RecordPath photosOf(std::string_view albumId) { return {"develop", "artifactLogs", albumId, "artiLogDetail"}; }

// Gives the player a photo. Returns `Value()` if the player has it already.
Value givePhoto(Record& player, const Value& reward) {
  const Value& photoId = reward["code"];
  for (const auto& [albumId, album] : DataReader::getDataTable("LogMain").entries()) {
    const RecordPath place = photosOf(albumId) / photoId.text();
    if (std::ranges::count(album["ResearchLog"].items(), photoId) == 0 || player.get(place)) continue;
    player.set(place, Value::map({{"time", player.getServer().now()}, {"read", PhotoState::Unread}}));
    return Value::list({Value::map({{"type", RewardType::kResearchLog}, {"code", photoId}, {"amount", 1}})});
  }
  return {};
}

// Sets the photo as a whole, because the game can't take over a single field of one.
void markPhoto(Record& player, std::string_view albumId, std::string_view photoId, PhotoState state) {
  const RecordPath place = photosOf(albumId) / photoId;
  player.update(place, Value(player.get(place)).set("read", state));
}

void markPhotos(Record& player, std::string_view albumId, PhotoState from, PhotoState to) {
  const Value photos = player.get(photosOf(albumId));
  for (const auto& [photoId, photo] : photos.entries())
    if (photo["read"] == from) markPhoto(player, albumId, photoId, to);
}

Value readPhotoPopups(Call& call) {
  for (const auto& [albumId, album] : DataReader::getDataTable("LogMain").entries())
    markPhotos(call.player, albumId, PhotoState::Unread, PhotoState::ReadLog);
  return {};
}

Value readAlbum(Call& call) {
  markPhotos(call.player, call.record("LogMain", "logId")["Id"].text(), PhotoState::ReadLog, PhotoState::ReadRecord);
  return {};
}

Value readPhoto(Call& call) {
  const std::string_view albumId = call.record("LogMain", "logId")["Id"].text();
  const std::string photoId = call.text("recordId");
  Call::require(call.player.get(photosOf(albumId)).has(photoId), GS_NOT_DONE);
  markPhoto(call.player, albumId, photoId, PhotoState::ReadRecord);
  return {};
}

Value claimAlbumReward(Call& call) {
  const Value& album = call.record("LogMain", "logId");
  const int64_t count = call.integer("count", 1, 1000);
  const std::string key = std::to_string(count);
  Call::require(album["CollectReward"].has(key));
  Call::require(static_cast<int64_t>(call.player.get(photosOf(album["Id"].text())).size()) >= count, GS_NOT_DONE);
  const RecordPath taken{"develop", "artifactLogs", album["Id"].text(), "alReward", key};
  Call::require(!call.player.get(taken), GS_TAKEN_ALREADY);
  call.player.set(taken, 1);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, album["CollectReward"][key])}});
}

}  // namespace

extern const Operations kAlbumOperations = Operations()
                                               .on(Payout::kGive, RewardType::kResearchLog, givePhoto)
                                               .lockedBy("Artifact_System")
                                               .on(11212, readPhotoPopups)
                                               .on(11213, readAlbum)
                                               .on(11214, claimAlbumReward)
                                               .on(11215, readPhoto);
