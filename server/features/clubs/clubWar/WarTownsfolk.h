#pragma once

#include "foundation/Random.h"
#include "server/features/clubs/clubWar/ClubWar.h"

// What the townsfolk do in a war. They leave a seat of each fort to people and recruits, and mostly go for the fort
// that their side has marked. If one of them is the club's president, they also mark forts.
namespace WarTownsfolk {

// Plays the war on to that time: its opening if it is new, and the few moves that each of the townsfolk makes a day.
void catchUp(ClubWar& war, int64_t time);

// Puts one of the rivals' townsfolk with about the person's combat into a fort that the person can attack, unless such
// a one sits there already. Does nothing if the rivals have none.
void faceWithEqual(ClubWar& war, const WarFighter& person);

struct Move {
  // The fort where something has changed, or "".
  std::string fortId;
  bool isFight = false;
};
// Lets one of the townsfolk move now, for a person who watches the map.
Move moveNow(ClubWar& war);

}  // namespace WarTownsfolk
