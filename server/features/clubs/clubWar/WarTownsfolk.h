#pragma once

#include "foundation/Random.h"
#include "server/features/clubs/clubWar/ClubWar.h"

// The townsfolk's part in a war. They leave a seat of each fort to people and recruits, and go for the marked fort. One
// of them who is president marks forts himself.
namespace WarTownsfolk {

// Plays it up to that time: the opening if it is new, and each one's few moves a day.
void catchUp(ClubWar& war, int64_t time);

// Sees that somebody of his own size sits where the person can get at him.
void faceWithEqual(ClubWar& war, const WarFighter& person);

struct Move {
  // Empty when nothing has changed on the map.
  std::string fortId;
  bool isFight = false;
};
// One more, by anybody: for a person who watches the map.
Move moveNow(ClubWar& war);

}  // namespace WarTownsfolk
