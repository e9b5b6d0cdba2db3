#pragma once

#include <string>

#include "qel/rules/stage/StageRules.h"
#include "server/core/Call.h"

// How far a player has come: "stages", by type, {stageMaps: {points or hardPoints, starRewards, runBoxes,
// continueDiamondTime}}; in the adventure "saStages" {points}.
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
// An adventure point is once its last boss is beaten.
bool isPassed(const Record& player, std::string_view pointId);
bool isOpen(const Record& player, const MapPlace& map);
bool isOpen(const Record& player, const PointPlace& point);

// What the call names by `mapId` and `pointId`. They refuse what is unknown or locked.
const MapPlace& requireMap(Call& call);
const PointPlace& requirePoint(Call& call);

// Passes the numbered points of a stage up to this one, without their rewards: for the veteran, tests and the console.
void passUpTo(Record& player, std::string_view pointId, int stars = 3);

}  // namespace Campaign
