#pragma once

#include <string>
#include <vector>

#include "qel/rules/ladder/LadderStanding.h"
#include "server/battle/BattleRoom.h"
#include "server/core/Record.h"
#include "server/world/Board.h"

// The real-time ladder. A player's `ladder` holds his standing, `heroUses`, the `lastResult` and whether his game has
// yet to ask for that. It reads all of it from the answers alone, since it compares the grades before and after a
// match.
namespace Ladder {

inline constexpr const char* kCalendarId = "Ladder";
inline constexpr int kTaskType = 16;

// A season runs, and it is within the daily hours.
bool isOpen(const GameServer& server);
// The running season's record of "RTPKRule".
const Value& getRule(const GameServer& server);
// All who have played and not yet dropped back to the start, by score.
Board openBoard(GameServer& server);

// Of anybody; the townsfolk's follow their levels.
int getGrade(GameServer& server, const std::string& rid);
int getGradeOfLevel(int level);
std::string drawTownsman(int grade);
// {rid, nickname, headImg, headFrame, level, grade, ...}
Value describePlayer(GameServer& server, const std::string& rid);
// {season and nextSeason: `LadderSeasonRecord`, rtpkInfo: `LadderOwnRecord`, rewardTimes}
Value describe(Record& player);

void setStanding(Record& player, const LadderStanding& standing);
// Once for each person of a match: score, rewards, tasks.
void settle(Record& player, const std::string& rivalId, bool hasWon, const std::vector<std::string>& fielded);

// For these two under a record of "RTPKRule"; the computer plays for townsfolk, as well as their grades are high.
BattleRoom::Settings planRoom(GameServer& server, const std::vector<std::string>& rids, const Value& rule,
                              kRTBattleType type);
// {ip, port, roomId}. The battle server is where the game server is, so `ip` stays empty.
Value describeRoom(GameServer& server, const std::string& roomId);

}  // namespace Ladder
