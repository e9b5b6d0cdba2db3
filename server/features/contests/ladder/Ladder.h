#pragma once

#include <string>
#include <vector>

#include "qel/rules/ladder/LadderStanding.h"
#include "server/battle/BattleRoom.h"
#include "server/core/Record.h"
#include "server/world/Board.h"

// The real-time ladder. A player's "ladder" holds the standing, `heroUses`, `lastResult` and `isResultUntold`. The game
// compares the grades before and after a match, so it reads all of this from answers, not from changes of the player's
// data.
namespace Ladder {

inline constexpr const char* kCalendarId = "Ladder";
inline constexpr int kTaskType = 16;

// True if a season is running and the time is within the daily hours.
bool isOpen(const GameServer& server);
// Returns the record of "RTPKRule" for the running season.
const Value& getRule(const GameServer& server);
// The board by score. It holds people who have played, until a new season puts them back into the first grade, and the
// best of the townsfolk.
Board openBoard(GameServer& server);

// Returns the grade of any player. That of townsfolk follows from their level.
int getGrade(GameServer& server, const std::string& rid);
int getGradeOfLevel(int level);
std::string drawTownsman(int grade);
// Returns {rid, nickname, headImg, headFrame, level, grade, ...}.
Value describePlayer(GameServer& server, const std::string& rid);
// Returns {season, nextSeason: both a `LadderSeasonRecord`, rtpkInfo: a `LadderOwnRecord`, rewardTimes}.
Value describe(Record& player);

void setStanding(Record& player, const LadderStanding& standing);
// Called once for each person of a match. Changes the score, pays rewards and counts for tasks.
void settle(Record& player, const std::string& rivalId, bool hasWon, const std::vector<std::string>& fielded);

// Returns the settings of a room for these two players. `rule` is a record of "RTPKRule". The computer plays for
// townsfolk, the better the higher their grade is.
BattleRoom::Settings planRoom(GameServer& server, const std::vector<std::string>& rids, const Value& rule,
                              kRTBattleType type);
// Returns {ip, port, roomId}. `ip` is empty, since the battle server runs on the game server's machine.
Value describeRoom(GameServer& server, const std::string& roomId);

}  // namespace Ladder
