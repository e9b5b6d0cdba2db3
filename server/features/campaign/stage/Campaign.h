#pragma once

#include <string>

#include "qel/rules/stage/StageRules.h"
#include "server/core/Call.h"

// How far a player has come in the campaign. That is in "stages": stage type to {stageMaps: map id to {points or
// hardPoints, starRewards, runBoxes, continueDiamondTime}}, and for the adventure in "saStages": {points}.
namespace Campaign {

using StageRules::MapPlace;
using StageRules::PointPlace;

RecordPath pathOf(const MapPlace& map);
RecordPath pathOf(const PointPlace& point);
const Value& recordOf(const MapPlace& map);
const Value& recordOf(const PointPlace& point);

int getStars(const Record& player, const PointPlace& point);
int getStars(const Record& player, const MapPlace& map);
int getStars(const Record& player, StageType type);
// True if the player has won at the point. In the adventure all of its bosses must be beaten.
bool isPassed(const Record& player, std::string_view pointId);
bool isOpen(const Record& player, const MapPlace& map);
bool isOpen(const Record& player, const PointPlace& point);

// `requireMap` and `requirePoint` return what the call names by `mapId` and `pointId`. They refuse the call if there is
// no such map or point, or if the map is locked.
const MapPlace& requireMap(Call& call);
const PointPlace& requirePoint(Call& call);

// Gives the player that many stars on the numbered points of a stage up to this one, without paying rewards. For the
// veteran, tests and the console.
void passUpTo(Record& player, std::string_view pointId, int stars = 3);

}  // namespace Campaign
