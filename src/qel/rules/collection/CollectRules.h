#pragma once

#include "foundation/TimeUtil.h"
#include "foundation/Value.h"

// What game and server agree on in the collection, beside the foods (FavorProgress.h).
namespace CollectRules {

// Returns the record of "CollectTeam" to which the hero belongs, or `Value()` if there is none.
const Value& findTeamOf(std::string_view heroId);
// Returns how many of a team's `Rewards` can be had with that many stars.
int countReachedSteps(const Value& team, int stars);

int getQualityLevel(int quality);
// Returns what a hero who was recorded with that star and quality adds to a file's points.
inline int getFileWorth(int star, int quality) { return star + getQualityLevel(quality); }
// Returns the points of a record of "CollectFile". `recorded` maps hero ids to {`star`, `quality`}.
int getFilePoints(const Value& file, const Value& recorded);

// True if `today` is the birthday of a hero who was born on that day. One on 29 February is celebrated on the 28th in
// years without a leap day.
bool isBirthday(const DateTime& today, int month, int day);

// Returns the records of "Item" on one page of the collection room, by id.
const Value& getRoomItems(std::string_view page);
// Returns the sum of the honour points. Each kind of honour prop counts once, however many the player has.
int64_t getHonourPoints(const Callback<bool(std::string_view itemId)>& isHeld);

}  // namespace CollectRules
