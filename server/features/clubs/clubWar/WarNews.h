#pragma once

#include "server/features/clubs/clubWar/ClubWar.h"

// A war as the game is told it: in answers, and in pushes to those who have its map open.
namespace WarNews {

ClubWarMap describeMap(ClubWar& war, std::string_view side);
ClubWarOwn describeOwn(const ClubWar& war, const WarFighter& person);
// Both, as `map` and `own`.
Value describe(ClubWar& war, const WarFighter& person);

void startWatching(const ClubWar& war, const std::string& rid);
void stopWatching(GameServer& server, const std::string& rid);
// The map, to all who watch; with a fort's id where something has happened there.
void tellMap(ClubWar& war, int pushId, const std::string& fortId = {});
// To each person whose life or health is not as `before`.
void tellFates(ClubWar& war, const std::vector<WarFighter>& before);
// While somebody watches, one of the townsfolk moves every so many seconds.
void entertainWatchers(GameServer& server);

}  // namespace WarNews
