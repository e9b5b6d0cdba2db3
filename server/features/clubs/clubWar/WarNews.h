#pragma once

#include "server/features/clubs/clubWar/ClubWar.h"

// Describes a war for the game, in answers and in pushes to players who have its map open.
namespace WarNews {

ClubWarMap describeMap(ClubWar& war, std::string_view side);
ClubWarOwn describeOwn(const ClubWar& war, const WarFighter& person);
// Returns {map, own}.
Value describe(ClubWar& war, const WarFighter& person);

void startWatching(const ClubWar& war, const std::string& rid);
void stopWatching(GameServer& server, const std::string& rid);
// Pushes the map to all who watch it, with the id of the fort where something has happened, or "".
void tellMap(ClubWar& war, int pushId, const std::string& fortId = {});
// Pushes to each person whose health differs from that in `before`, also to the fallen and the returned.
void tellFates(ClubWar& war, const std::vector<WarFighter>& before);
// Called each second. While somebody watches a war, one of its townsfolk moves from time to time.
void entertainWatchers(GameServer& server);

}  // namespace WarNews
