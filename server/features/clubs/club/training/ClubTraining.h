#pragma once

#include <string>
#include <vector>

#include "server/core/Record.h"

// The spots on which a club's members let heroes train. They are in the member's `playerClub.practice`: {spots: id to
// {heroId, since}, opened, marks, received}. Heroes gain experience all the time, but `book` adds it only when the
// spots are read or changed. Townsfolk train other heroes each day, whose experience is never full.
namespace ClubTraining {

bool isSpotOpen(const Record& player, const Value& spot);
bool isFull(const Record& player, const std::string& heroId);
// Returns the spots open to the player: id to {briefInfo, canAddExp}.
Value describeSpots(const Record& player);

// Gives the heroes on the player's spots the experience that they have gained until now.
void book(Record& player, const Record& club);
// Puts a hero on a spot. Call `book` before.
void seat(Record& player, const std::string& spotId, const std::string& heroId);
void emptySpots(Record& player, Record& club);

// Returns the spots whose heroes can take a boost. There are none once the player has received all boosts of the day.
std::vector<std::string> findBoostable(Record& player);
// Boosts the hero on a spot, which counts as one of the player's received boosts. Returns the hero's id.
std::string receiveBoost(Record& player, const Record& club, const std::string& spotId, const std::string& giver);
// Returns the giver of each boost that the player has received today, as {rid, nickname, headImg, headFrame, ...}. A
// player who gave several is listed several times.
Value describeGivers(const Record& player);
// Lets two of the club's townsfolk boost the player's heroes once a day, as soon as one trains.
void receiveFromTownsfolk(Record& player, const Record& club);

}  // namespace ClubTraining
