#pragma once

#include "qel/gameplay/social/rank/model/ClubRankRecord.h"
#include "qel/gameplay/social/rank/model/EventRankRecords.h"
#include "qel/gameplay/social/rank/model/ModeRankRecords.h"
#include "qel/gameplay/social/rank/model/MythRankRecords.h"
#include "qel/gameplay/social/rank/model/PageantRankRecords.h"
#include "qel/gameplay/social/rank/model/PlayerRankRecords.h"

// Includes the rows of all leaderboards in this folder but those of mini-games. Code that needs one kind includes only
// that header.
