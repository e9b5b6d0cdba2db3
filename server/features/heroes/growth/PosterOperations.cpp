/*
 * Opens posters for players and lets them choose one with a look. Whenever "develop" changes,
 * posters whose hero has joined are marked as activated, and the request to set a poster accepts
 * only marked ones. The marks are never taken back here.
 */
#include "database/DataReader.h"
#include "qel/rules/growth/PosterRules.h"
#include "server/features/heroes/growth/Growth.h"
#include "server/player/Players.h"
#include "server/world/Townsfolk.h"

namespace {

void activatePosters(Record& player) {
  if (Townsfolk::isOne(player.getId())) return;
  const Value heroes = player["develop"]["heroes"], activated = player["heroPoster"]["activatedPosters"];
  // A poster without a condition is open to everyone. Those already marked are skipped, so an
  // unchanged set of heroes writes nothing.
  for (const auto& [id, poster] : DataReader::getDataTable("MainCharacter").entries())
    if (!activated.has(id) && (!poster["Condition"] || heroes.has(poster["Condition"]["hero"].text())))
      player.set({"heroPoster", "activatedPosters", id}, true);
}

Value setNewPoster(Call& call) {
  const std::string heroId = call.record("MainCharacter", "posterId")["Id"].asText();
  const std::string_view modelId = call["skinId"].text();
  Growth::require(call.player.get({"heroPoster", "activatedPosters", heroId}).isOn(), RaiseProblem::kNotOwned);
  const auto isChosen = [&](const PosterRules::Look& look) { return look.isOwned && look.modelId == modelId; };
  // An empty `skinId` is accepted as it is. Any other must be a look of this poster's hero that
  // the player owns.
  Growth::require(
      modelId.empty() || std::ranges::any_of(PosterRules::listLooks(call.player.getData(), heroId), isChosen),
      RaiseProblem::kNoSuchThing);
  call.player.set("heroPoster.currentPosterId", heroId);
  call.player.set("heroPoster.currSkinId", modelId);
  return {};
}

}  // namespace

extern const Operations kPosterOperations =
    Operations().on(Players::kChanged, "develop", activatePosters).on(10687, setNewPoster);
