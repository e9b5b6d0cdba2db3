#pragma once

#include <string>
#include <vector>

#include "qel/rules/RankType.h"
#include "qel/rules/club/ClubRules.h"
#include "server/core/Record.h"
#include "server/core/ServerHook.h"
#include "server/world/Board.h"

// Clubs and their members. A club is a record of the kind "club", in which each mode of the club has a key of its own.
// `members` holds rid to {position, joinTime, combat, contribution}. Each member's own record names the club in
// `playerClub`.
//
//   const Ref<Record> club = Clubs::require(call.player);  // or with the right that it takes
//   Operations().on(Clubs::kLeft, giveUpSeat)
namespace Clubs {

// Returns null if there is no such club, or if it was dissolved.
Ref<Record> find(GameServer& server, const std::string& clubId);
Ref<Record> of(const Record& player);
// Returns the player's club, brought up to date with what its townsfolk have done. Refuses the call if the player has
// no club, or lacks the right.
Ref<Record> require(Record& player);
Ref<Record> require(Record& player, ClubRight right);
// Returns the id of the player's club, or "" if there is none. Reads only a part of the player's record, and doesn't
// make a townsman's.
std::string findClubIdOf(GameServer& server, const std::string& rid);

std::vector<std::string> getMembers(const Record& club);
inline int getLevel(const Record& club) { return club["level"].asInt32(); }
// Returns `kNone` if the player isn't a member.
ClubPosition getPosition(const Record& club, const std::string& rid);
std::string getPresident(const Record& club);
int countAt(const Record& club, ClubPosition position);
bool isFull(const Record& club);

// The board of all clubs, by the summed combat of their members.
inline constexpr int kBoardType = RankType::kClub;
Board getBoard(GameServer& server);
// Sends a push to all members who are online, or cut off while their game still tries to reconnect.
void push(const Record& club, int pushId, const Value& fields = {});

// `kJoined` runs after a player has joined a club, `kLeft` after a player has left it for whatever reason. `kDissolved`
// runs when the last member has left, before the club's record is cleared.
inline const ServerHook<void(Record&player, Record&club)> kJoined{"Clubs::kJoined"}, kLeft{"Clubs::kLeft"};
inline const ServerHook<void(Record& club)> kDissolved{"Clubs::kDissolved"};

// `found`, `rename`, `admit` and `release` check no rights. They refuse the call only if the name is taken, the player
// is in a club already, or the club is full.
Ref<Record> found(Record& president, const std::string& name, const std::string& icon);
void rename(Record& club, const std::string& name);
void admit(Record& club, Record& player, ClubPosition position = ClubPosition::kMember);
void release(Record& club, Record& player);
// Sets a member's position. If it is the president's, the old president becomes a member.
void setPosition(Record& club, const std::string& rid, ClubPosition position);
void setCombat(Record& club, const std::string& rid, int64_t combat);
// Reads the combat of all members anew from their own records.
void recountCombat(Record& club);

struct Contribution {
  int64_t total, thisWeek, lastWeek;
};
Contribution getContribution(const Record& club, const std::string& rid);
void contribute(Record& club, const std::string& rid, int64_t amount, int64_t time);

// Adds a line to the log in the club's hall: the text "Club_Log_<kind>" with the player's name and the value.
void noteHappening(Record& club, std::string_view kind, const std::string& rid, const Value& value = {});
std::string getNickname(GameServer& server, const std::string& rid);

}  // namespace Clubs
