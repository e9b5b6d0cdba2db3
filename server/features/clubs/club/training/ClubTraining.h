#pragma once

#include <string>
#include <vector>

#include "server/core/Record.h"

// A member's training spots, in his `playerClub.practice`: {spots: id to {heroId, since}, opened, marks, received}.
// A trainee gains experience all the time; it is booked when the spots are read or changed. The townsfolk's trainees
// are dealt anew each day, and are never full.
namespace ClubTraining {

bool isSpotOpen(const Record& player, const Value& spot);
bool isFull(const Record& player, const std::string& heroId);
// The open spots: id to {briefInfo, canAddExp}.
Value describeSpots(const Record& player);

void book(Record& player, const Record& club);
// Book first.
void seat(Record& player, const std::string& spotId, const std::string& heroId);
void emptySpots(Record& player, Record& club);

// The spots whose heroes can take a boost; none once he has had the day's.
std::vector<std::string> findBoostable(Record& player);
// Uses one of his receives. Gives the hero's id.
std::string receiveBoost(Record& player, const Record& club, const std::string& spotId, const std::string& giver);
// Today's, each {rid, nickname, headImg, headFrame}.
Value describeGivers(const Record& player);
// Once a day two of the club's townsfolk boost him, as soon as he has a trainee.
void receiveFromTownsfolk(Record& player, const Record& club);

}  // namespace ClubTraining
