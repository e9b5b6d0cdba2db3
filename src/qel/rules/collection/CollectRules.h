#pragma once

#include "foundation/TimeUtil.h"
#include "foundation/Value.h"

// What game and server agree on in the collection, beside the foods (FavorProgress.h).
namespace CollectRules {

// The record of "CollectTeam" that he belongs to; nothing when there is none.
const Value& findTeamOf(std::string_view heroId);
// How many of a team's `Rewards` that many stars reach.
int countReachedSteps(const Value& team, int stars);

int getQualityLevel(int quality);
// What a hero who was recorded so is worth to his file.
inline int getFileWorth(int star, int quality) { return star + getQualityLevel(quality); }
// Of a record of "CollectFile"; `recorded` is hero id to {`star`, `quality`}.
int getFilePoints(const Value& file, const Value& recorded);

// Who was born on 29 February has his birthday a day earlier in the years without one.
bool isBirthday(const DateTime& today, int month, int day);

// The records of "Item" that stand on one page of the collection room, by id.
const Value& getRoomItems(std::string_view page);
// Each kind of honour prop counts once.
int64_t getHonourPoints(const Callback<bool(std::string_view itemId)>& isHeld);

}  // namespace CollectRules
