#pragma once

#include "qel/gameplay/rank/model/ClubRankRecord.h"
#include "qel/gameplay/rank/model/EventRankRecords.h"
#include "qel/gameplay/rank/model/ModeRankRecords.h"
#include "qel/gameplay/rank/model/MythRankRecords.h"
#include "qel/gameplay/rank/model/PageantRankRecords.h"
#include "qel/gameplay/rank/model/PlayerRankRecords.h"

// The rows of all leaderboards. Who needs one kind includes only its header.
